/*
 * Builds, once, a table that leads from an English name to its translations by language code, and
 * answers lookups by country code from it. The constant list is split into Names, and Create then
 * makes a row for each of those names, asking the system for the translations, and adds
 * handwritten rows for leaderboards and continents. NameOf goes from code to English name to
 * translation. The static members are initialized in the order in which they are written, and
 * Create reads both Languages and Names, so these must stay above _country.
 */
using System.Globalization;

namespace Kestrune.Client.UI;

/// <summary>
/// Translates the English names of countries and leaderboards. The translations of countries come from the system.
/// </summary>
public static class CountryTextMap
{
    /// <summary>
    /// Entries are split at commas, then cut by position: "AD Andorra" gives the code "AD" and,
    /// after one space, the name "Andorra". A name can't contain a comma, and a comma after the
    /// last entry would leave an empty one, on which the cut throws. Codes and names must both be
    /// unique, because each serves as a dictionary key. Line breaks between entries are trimmed
    /// away.
    /// </summary>
    private const string Countries = """
        AD Andorra, AE United Arab Emirates, AF Afghanistan, AG Antigua and Barbuda, AI Anguilla, AL Albania,
        AM Armenia, AO Angola, AQ Antarctica, AR Argentina, AS American Samoa, AT Austria, AU Australia,
        AW Aruba, AZ Azerbaijan, BA Bosnia and Herzegovina, BB Barbados, BD Bangladesh, BE Belgium,
        BF Burkina Faso, BG Bulgaria, BH Bahrain, BI Burundi, BJ Benin, BL Saint Barth, BM Bermuda, BN Brunei,
        BO Bolivia, BQ Bonaire, BR Brazil, BS Bahamas, BT Bhutan, BV Bouvet Island, BW Botswana, BY Belarus,
        BZ Belize, CA Canada, CC Cocos islands, CD Democratic Republic of the Congo, CF Central African Republic,
        CG Republic of the Congo, CH Switzerland, CI Ivory Coast, CK Cook Islands, CL Chile, CM Cameroon,
        CN China, CO Colombia, CR Costa Rica, CU Cuba, CV Cape Verde, CW Curacao, CX Christmas Island, CY Cyprus,
        CZ Czech Republic, DE Germany, DJ Djibouti, DK Denmark, DM Dominica, DO Dominican Republic, DZ Algeria,
        EC Ecuador, EE Estonia, EG Egypt, EH Western Sahara, ER Eritrea, ES Spain, ET Ethiopia, FI Finland,
        FJ Fiji, FK Falkland Islands, FM Micronesia, FO Faroe Islands, FR France, GA Gabon, GB United Kingdom,
        GD Grenada, GE Georgia, GF French Guiana, GG Guernsey, GH Ghana, GI Gibraltar, GL Greenland, GM Gambia,
        GN Guinea, GP Guadeloupe, GQ Equatorial Guinea, GR Greece,
        GS South Georgia and the South Sandwich Islands, GT Guatemala, GU Guam, GW Guinea-Bissau, GY Guyana,
        HK Hong Kong, HM Heard Island and McDonald Islands, HN Honduras, HR Croatia, HT Haiti, HU Hungary,
        ID Indonesia, IE Ireland, IL Israel, IM Isle of Man, IN India, IO British Indian Ocean Territory,
        IQ Iraq, IR Iran, IS Iceland, IT Italy, JE Jersey, JM Jamaica, JO Jordan, JP Japan, KE Kenya,
        KG Kyrgyzstan, KH Cambodia, KI Kiribati, KM Comoros, KN Saint Kitts and Nevis, KP North Korea,
        KR South Korea, KW Kuwait, KY Cayman, KZ Kazakhstan, LA Laos, LB Lebanon, LC Saint Lucia,
        LI Liechtenstein, LK Sri Lanka, LR Liberia, LS Lesotho, LT Lithuania, LU Luxembourg, LV Latvia, LY Libya,
        MA Morocco, MC Monaco, MD Moldova, ME Montenegro, MF Saint Martin, MG Madagascar, MH Marshall Islands,
        MK Macedonia, ML Mali, MM Myanmar, MN Mongolia, MO Macao, MP Northern Mariana Islands, MQ Martinique,
        MR Mauritania, MS Montserrat, MT Malta, MU Mauritius, MV Maldives, MW Malawi, MX Mexico, MY Malaysia,
        MZ Mozambique, NA Namibia, NC N. Caledonia, NE Niger, NF Norfolk Island, NG Nigeria, NI Nicaragua,
        NL Netherlands, NO Norway, NP Nepal, NR Nauru, NU Niue, NZ New Zealand, OM Oman, PA Panama, PE Peru,
        PF French Polynesia, PG Papua New Guinea, PH Philippines, PK Pakistan, PL Poland,
        PM Saint Pierre and Miquelon, PN Pitcairn Islands, PR Puerto Rico, PS Palestine, PT Portugal, PW Palau,
        PY Paraguay, QA Qatar, RE Reunion, RO Romania, RS Serbia, RU Russia, RW Rwanda, SA Saudi Arabia,
        SB Solomon Islands, SC Seychelles, SD Sudan, SE Sweden, SG Singapore, SH Saint Helena, SI Slovenia,
        SJ Svalbard and Jan Mayen, SK Slovakia, SL Sierra Leone, SM San Marino, SN Senegal, SO Somalia,
        SR Suriname, SS South Sudan, SV El Salvador, SX Sint Maarten, SY Syria, SZ Swaziland,
        TC Turks and Caicos Islands, TD Chad, TF French Southern Territories, TG Togo, TH Thailand,
        TJ Tajikistan, TK Tokelau, TL East Timor, TM Turkmenistan, TN Tunisia, TO Tonga, TR Turkey,
        TT Trinidad and Tobago, TV Tuvalu, TW Taiwan, TZ Tanzania, UA Ukraine, UG Uganda,
        UM U.S. Minor Outlying Islands, US United States, UY Uruguay, UZ Uzbekistan, VA Vatican City,
        VC Saint Vincent and the Grenadines, VE Venezuela, VG British Virgin Islands, VI U.S. Virgin Islands,
        VN Vietnam, VU Vanuatu, WF Wallis and Futuna, WS Samoa, YE Yemen, YT Mayotte, ZA South Africa, ZM Zambia,
        ZW Zimbabwe
        """;

    /// <summary>
    /// The order is that of the names in each handwritten row, so a change here must be made in all
    /// those rows too. English is left out because the English names are themselves the keys. A
    /// language added to BgLang but not here would have no entry in any row, and NameOf would throw
    /// for it on a known code.
    /// </summary>
    private static readonly BgLang[] Languages =
    [
        BgLang.Arabic,
        BgLang.Turkish,
        BgLang.German,
        BgLang.French,
        BgLang.Spanish,
        BgLang.Italian,
        BgLang.Romanian,
        BgLang.Greek,
        BgLang.Hebrew,
    ];

    /// <summary>The English names of countries, by their codes of two letters.</summary>
    public static IReadOnlyDictionary<string, string> Names { get; } =
        Countries
            .Split(',', StringSplitOptions.TrimEntries)
            .ToDictionary(country => country[..2], country => country[3..]);

    /// <summary>
    /// The outer key is an English name and the inner one a language's iso code: "Global" and then
    /// "tr" gives "Dünya". There is no inner "en", so a caller that reads the table directly must
    /// handle English itself, as NameOf does.
    /// </summary>
    public static IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> _country { get; } = Create();

    /// <param name="code">The country's code of two letters. For an unknown one, the name is empty.</param>
    public static string NameOf(string? code, BgLang lang) =>
        !Names.TryGetValue(code ?? "", out var known) ? ""
        : lang == BgLang.English ? known
        : _country[known][lang.iso];

    /// <summary>
    /// Runs while the class is initialized, so an exception in here, such as one for a duplicate
    /// key, makes the first use of the class fail and later uses as well.
    /// </summary>
    private static Dictionary<string, IReadOnlyDictionary<string, string>> Create()
    {
        var rows = new Dictionary<string, IReadOnlyDictionary<string, string>>
        {
            ["Friends"] = Row("اصحاب|Arkadaşlar|Freunde|copains|amigos|amici|prieteni|οι φίλοι|חברים"),
            ["Global"] = Row("عالمي|Dünya|Global|Global|Global|Globale|Global|παγκόσμια|גלובלי"),
        };
        // Every value of Names gets a row, which is why NameOf can index the table without a check
        // once it has found the code.
        foreach (var (code, country) in Names)
            rows.Add(country, NamesOf(code, country));
        // The continents have no code in Names, so NameOf can't return them; they are found by
        // their English name in the table.
        rows.Add("America", Row("أمريكا|Amerika|Amerika|Amérique|América|America|America|Αμερική|אמריקה"));
        rows.Add("Asia", Row("آسيا|Asya|Asien|Asie|Asia|Asia|Asia|Ασία|אסיה"));
        rows.Add("Africa", Row("أفريقيا|Afrika|Afrika|Afrique|África|Africa|Africa|Αφρική|אפריקה"));
        rows.Add("Oceania", Row("أوقيانوسيا|Okyanusya|Ozeanien|Océanie|Oceanía|Oceania|Oceania|Ωκεανία|אוקיאניה"));
        rows.Add("Europe", Row("أوروبا|Avrupa|Europa|L Europe|Europa|Europa|Europa|Ευρώπη|אירופה"));
        return rows;
    }

    /// <summary>
    /// Pairs names with languages by position: in the row for "Friends", the third name, "Freunde",
    /// goes to the third language, German. Zip stops at the shorter side without an error, so a row
    /// with a name too few would lack Hebrew, and those after the gap would belong to the wrong
    /// language.
    /// </summary>
    private static Dictionary<string, string> Row(string names) =>
        Languages.Zip(names.Split('|')).ToDictionary(pair => pair.First.iso, pair => pair.Second);

    /// <summary>
    /// Rows are keyed by iso, but the system is asked with sys. The two differ for Greek: the name
    /// of Germany is requested as "el-DE" and stored under "gr". Where the system has no answer,
    /// the English name fills the place, so the row is complete for all the languages.
    /// </summary>
    private static Dictionary<string, string> NamesOf(string code, string english) =>
        Languages.ToDictionary(language => language.iso, language => NameIn(language.sys, code) ?? english);

    /// <summary>A country's name in a language; null when the system doesn't know the two together.</summary>
    private static string? NameIn(string language, string country)
    {
        try
        {
            // The language comes from the first half of the culture name and the country from the
            // second, so "fr-DE" asks for Germany's name in French, not in German.
            return new RegionInfo($"{language}-{country}").NativeName;
        }
        catch (ArgumentException)
        {
            // An unknown pair is an expected case, not a failure: null lets NamesOf fall back to
            // English, where an escaping exception would stop the whole table from being built.
            return null;
        }
    }
}
