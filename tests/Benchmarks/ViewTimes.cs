/*
 * Times the reading of one view's template from a newly opened package, and the making and
 * destroying of a copy of that view.
 */
namespace Kestrune.Benchmarks;

/// <summary>Measures how long a view takes to be read from its file, and to be copied.</summary>
internal static class ViewTimes
{
    private const string View = "languages";

    public static double Read()
    {
        // Touched before the clock starts, so that whatever its first use sets up isn't measured.
        _ = Gallery.Views.Package;
        return Stopwatches.Median(
            () =>
            {
                using var package = new Package(Files, Gallery.Views.Shipped);
                _ = package.Template(View) ?? throw new FileNotFoundException(View);
            },
            100
        );
    }

    public static double Copied()
    {
        using var stage = new Headless();
        var rest = new Node("rest", stage.Root) { Active = false };
        return Stopwatches.Median(() =>
        {
            // The copy is destroyed in the round that made it, so copies don't pile up and slow
            // down later rounds.
            Gallery.Views.Create(View, rest).Destroy();
            stage.Run();
        });
    }

    /// <summary>
    /// Opens the folder at each call, so every round of Read pays for that too.
    /// </summary>
    private static ContentSource Files => ContentSource.Open(Path.Combine(AppContext.BaseDirectory, "gallery"));
}
