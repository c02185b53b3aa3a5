using System.Xml.Linq;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>What pages for the browser say, in the language of one visitor.</summary>
internal sealed class PageTexts
{
    /// <summary>The name of the language in an address, and of the cookie that keeps it for the pages that follow.</summary>
    private const string Language = "lang";

    private readonly XElement _map;

    private PageTexts(XElement map) => _map = map;

    /// <summary>The direction in which the language is written, as HTML calls it: "ltr" or "rtl".</summary>
    public string Direction => _map.Element("lang")!.Attribute("dir")!.Value;

    /// <summary>The text with this label.</summary>
    public string this[string label] => Find(key => key == label).First();

    /// <summary>The texts whose labels begin like this, in the order of their file.</summary>
    public IEnumerable<string> Under(string beginning) =>
        Find(label => label.StartsWith(beginning, StringComparison.Ordinal));

    /// <summary>
    /// The texts in the language that this address or an earlier one has named, or else in the one that the browser prefers, or else in
    /// English.
    /// </summary>
    public static PageTexts For(HttpContext visit)
    {
        var named = $"{visit.Request.Query[Language]}";
        if (named != "")
            visit.Response.Cookies.Append(Language, named, new() { HttpOnly = true, SameSite = SameSiteMode.Lax });
        var preferred = visit
            .Request.GetTypedHeaders()
            .AcceptLanguage.OrderByDescending(language => language.Quality ?? 1)
            .Select(language => $"{language.Value}");
        string[] languages = [named, visit.Request.Cookies[Language] ?? "", .. preferred, "en"];
        return new(languages.Select(Find).OfType<XElement>().First());
    }

    private IEnumerable<string> Find(Func<string, bool> isWanted) =>
        _map.Elements("key")
            .Where(key => isWanted(key.Attribute("label")!.Value))
            .Select(key => key.Attribute("text")!.Value);

    /// <summary>Finds the texts of a language by its code in browsers, such as "de-AT".</summary>
    private static XElement? Find(string language) =>
        language.Split('-')[0] switch
        {
            "el" => TextMaps.Find("gr"),
            var iso => TextMaps.Find(iso),
        };
}
