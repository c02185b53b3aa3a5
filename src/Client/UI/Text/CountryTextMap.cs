namespace Kestrune.Client.UI;

/// <summary>The names of leaderboards in all languages but English, by their English name and the language's code.</summary>
public static class CountryTextMap
{
    private static readonly string[] Languages = ["ar", "tr", "de", "fr", "es", "it", "ro", "gr", "he"];

    public static IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> _country { get; } =
        new Dictionary<string, IReadOnlyDictionary<string, string>>
        {
            ["Friends"] = Names(
                "الأصدقاء",
                "Arkadaşlar",
                "Freunde",
                "Amis",
                "Amigos",
                "Amici",
                "Prieteni",
                "Φίλοι",
                "חברים"
            ),
            ["Global"] = Names(
                "عالمي",
                "Dünya",
                "Weltweit",
                "Mondial",
                "Mundial",
                "Mondiale",
                "Global",
                "Παγκόσμια",
                "גלובלי"
            ),
            ["America"] = Names(
                "أمريكا",
                "Amerika",
                "Amerika",
                "Amérique",
                "América",
                "America",
                "America",
                "Αμερική",
                "אמריקה"
            ),
            ["Asia"] = Names("آسيا", "Asya", "Asien", "Asie", "Asia", "Asia", "Asia", "Ασία", "אסיה"),
            ["Africa"] = Names(
                "أفريقيا",
                "Afrika",
                "Afrika",
                "Afrique",
                "África",
                "Africa",
                "Africa",
                "Αφρική",
                "אפריקה"
            ),
            ["Oceania"] = Names(
                "أوقيانوسيا",
                "Okyanusya",
                "Ozeanien",
                "Océanie",
                "Oceanía",
                "Oceania",
                "Oceania",
                "Ωκεανία",
                "אוקיאניה"
            ),
            ["Europe"] = Names(
                "أوروبا",
                "Avrupa",
                "Europa",
                "Europe",
                "Europa",
                "Europa",
                "Europa",
                "Ευρώπη",
                "אירופה"
            ),
        };

    private static Dictionary<string, string> Names(params string[] names) =>
        Languages.Zip(names).ToDictionary(pair => pair.First, pair => pair.Second);
}
