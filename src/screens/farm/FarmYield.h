// How much a piece of the farm gives at each harvest: more while research helps.
#pragma once

struct TaskMtrlData;

float farmBoost(const TaskMtrlData& task);  // percent
int farmYield(const TaskMtrlData& task);
