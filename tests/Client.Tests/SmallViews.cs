using Kestrune.Content;
using Kestrune.Stage.Tests;

namespace Kestrune.Client.Tests;

/// <summary>Creates views from a test's own XML, with the game's styles, parts and pictures.</summary>
internal static class SmallViews
{
    private static readonly Package Shipped = new(ContentSource.Open(ContentFolder.Path));

    static SmallViews() => ComponentTypes.Register(typeof(ProgressBar).Assembly);

    public static Node Show(this Headless stage, string xml)
    {
        var files = new MemorySource { ["views/small.xml"] = xml };
        return new Package(files, Shipped).Template("small")!.Create(stage.Root);
    }

    public static T Show<T>(this Headless stage, string xml)
        where T : class => stage.Show(xml).Find<T>()!;
}
