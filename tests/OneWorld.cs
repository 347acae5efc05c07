using Xunit.Sdk;
using Xunit.v3;

// There is one world at a time, so the tests of a project run one after another.
[assembly: Parallelization(Mode = ParallelMode.None)]

// They do so in the same order everywhere. Left alone, it changes with the folder that they are built in.
[assembly: TestCollectionOrderer<Tests.ByName>, TestMethodOrderer<Tests.ByName>, TestCaseOrderer<Tests.ByName>]

namespace Tests;

sealed class ByName : ITestCollectionOrderer, ITestMethodOrderer, ITestCaseOrderer
{
    IReadOnlyCollection<T> ITestCollectionOrderer.OrderTestCollections<T>(IReadOnlyCollection<T> all) =>
        Sort(all, one => one.TestCollectionDisplayName);

    IReadOnlyCollection<T?> ITestMethodOrderer.OrderTestMethods<T>(IReadOnlyCollection<T?> all) where T : default =>
        Sort(all, one => one!.MethodName);

    IReadOnlyCollection<T> ITestCaseOrderer.OrderTestCases<T>(IReadOnlyCollection<T> all) =>
        Sort(all, one => one.TestCaseDisplayName);

    static T[] Sort<T>(IEnumerable<T> all, Func<T, string> name) => [.. all.OrderBy(name, StringComparer.Ordinal)];
}
