using Kestrune.Client.Tests.Restless;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(RestlessFirst))]

namespace Kestrune.Client.Tests.Restless;

/// <summary>Starts with the restless player, whose life takes longer than any other test: all would wait for him at the end.</summary>
public sealed class RestlessFirst : ITestCollectionOrderer
{
    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections)
        where T : notnull, ITestCollection =>
        [
            .. testCollections.OrderByDescending(collection =>
                collection.TestCollectionDisplayName.Contains(nameof(RestlessPlayerTests), StringComparison.Ordinal)
            ),
        ];
}
