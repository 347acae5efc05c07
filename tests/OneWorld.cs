using Xunit.Sdk;
using Xunit.v3;

// There is one world at a time, so the tests of a project run one after another.
[assembly: Parallelization(Mode = ParallelMode.None)]
