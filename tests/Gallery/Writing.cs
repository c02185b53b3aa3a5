namespace Kestrune.Gallery;

/// <summary>Writes the pictures of exhibits into a folder.</summary>
internal static class Writing
{
    /// <param name="folder">Is made when there is none.</param>
    /// <param name="names">Parts of names, in any case; none means all.</param>
    public static int Run(string folder, string[] names)
    {
        var chosen = Exhibit
            .WithPlainViews.Where(e =>
                names.Length == 0 || names.Any(n => e.Name.Contains(n, StringComparison.OrdinalIgnoreCase))
            )
            .ToList();
        if (chosen.Count == 0)
        {
            Console.Error.WriteLine($"There is no exhibit named {string.Join(" or ", names)}.");
            return 1;
        }
        var faults = 0;
        foreach (var exhibit in chosen)
        {
            var file = Path.Combine(folder, exhibit.Name + ".png");
            var problems = exhibit.Write(file);
            Console.WriteLine(file);
            foreach (var problem in problems)
                Console.Error.WriteLine($"  {problem}");
            faults += problems.Count;
        }
        return faults == 0 ? 0 : 1;
    }
}
