namespace Kestrune.Client.UI;

/// <summary>
/// The languages of the client. Their codes name the text maps on the server, and are stored on the player's device.
/// </summary>
public sealed class BgLang : Enumeration
{
    public static readonly BgLang English = new("English", "en", "en");
    public static readonly BgLang Turkish = new("Türkçe", "tr", "tr");
    public static readonly BgLang Italian = new("Italiano", "it", "it");
    public static readonly BgLang French = new("Français", "fr", "fr");
    public static readonly BgLang Arabic = new("عربى", "ar", "ar", LangDir.RTL);
    public static readonly BgLang Hebrew = new("עברית", "he", "he", LangDir.RTL);
    public static readonly BgLang German = new("Deutsch", "de", "de");
    public static readonly BgLang Greek = new("Ελληνικά", "gr", "el");
    public static readonly BgLang Spanish = new("Español", "es", "es");
    public static readonly BgLang Romanian = new("Română", "ro", "ro");

    private BgLang(string name, string iso, string sys, LangDir dir = LangDir.LTR)
        : base(name)
    {
        this.iso = iso;
        this.sys = sys;
        this.dir = dir;
    }

    public string iso { get; }

    /// <summary>The language's code in the operating system, which has two letters.</summary>
    public string sys { get; }

    public LangDir dir { get; }
}
