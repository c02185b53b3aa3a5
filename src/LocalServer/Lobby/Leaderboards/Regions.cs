namespace Kestrune.LocalServer;

/// <summary>Finds the part of the world in which a country lies.</summary>
public sealed class Regions
{
    /// <summary>The region of players without a known country.</summary>
    private const string Usual = "Europe";

    private readonly Dictionary<string, string> _byCountry;

    private Regions(Dictionary<string, string> countries) =>
        _byCountry = countries
            .SelectMany(region => region.Value.Split(' ').Select(country => (country, region.Key)))
            .ToDictionary();

    public static Regions Load() => new(EmbeddedFile.Read<Dictionary<string, string>>("regions.json"));

    public string Of(string country) => _byCountry.GetValueOrDefault(country, Usual);
}
