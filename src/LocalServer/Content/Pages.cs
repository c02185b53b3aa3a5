using System.Net;

namespace Kestrune.LocalServer;

/// <summary>The pages for the browser with help and information.</summary>
internal static class Pages
{
    /// <summary>The field of the page for support in which players write.</summary>
    public const string Words = "words";

    /// <summary>How many letters players can write on the page for support.</summary>
    public const int MostLetters = 2000;

    public static Page Privacy(PageTexts texts) =>
        new(
            texts,
            "settings popup privacy",
            $"""
            <p>{texts["page privacy home"]}</p>
            <p>{texts["page privacy others"]}</p>
            """
        );

    /// <summary>The page for players who want to tell something to whoever runs the server.</summary>
    /// <param name="isHere">Whether the visitor is at the machine on which the server runs.</param>
    /// <param name="logFile">The file of the server's log; null if the log is no file.</param>
    public static Page Support(PageTexts texts, bool isHere, string? logFile) =>
        new(
            texts,
            "settings popup contact us button",
            $"""
            <form method="post">
              <textarea name="{Words}" required autofocus rows="6" maxlength="{MostLetters}" aria-labelledby="title"></textarea>
              <button>{texts["send log button"]}</button>
            </form>
            <p>{texts[isHere ? "page support here" : "page support elsewhere"]}</p>
            {(isHere && logFile != null ? LeftToRight(logFile) : "")}
            """
        );

    /// <summary>The page that thanks a player for what they have written on the page for support.</summary>
    /// <inheritdoc cref="Support"/>
    public static Page Thanks(PageTexts texts, bool isHere) =>
        new(
            texts,
            "settings popup contact us button",
            $"<p>{texts[isHere ? "send log thanks here" : "send log thanks"]}</p>"
        );

    /// <summary>A page that answers questions of new players.</summary>
    public static Page Help(PageTexts texts)
    {
        var answered = texts.Under("help ").Skip(1).Chunk(2).Select(pair => $"<p><b>{pair[0]}</b><br>{pair[1]}</p>");
        return new(texts, "help title", string.Concat(answered));
    }

    /// <summary>A page that tells somebody who was invited how to join.</summary>
    /// <param name="server">The host and port under which the visitor has found the page.</param>
    /// <param name="code">The inviter's code from the link.</param>
    public static Page Invitation(PageTexts texts, string server, string? code) =>
        new(
            texts,
            "page invitation title",
            $"""
            <p>{texts["page invitation server"]}</p>
            {LeftToRight($"--http http://{server}/")}
            <p>{texts["page invitation code"]}</p>
            <h2>{WebUtility.HtmlEncode(code)}</h2>
            <p>{texts["page invitation progress"]}</p>
            """
        );

    /// <summary>The page that tells players how to delete their account.</summary>
    /// <param name="folder">The folder of the accounts; null for visitors from other machines.</param>
    public static Page Leave(PageTexts texts, string? folder) =>
        new(
            texts,
            "settings popup delete account",
            $"""
            <p>{texts["page farewell account"]}</p>
            <p>{texts["page farewell games"]}</p>
            {(folder == null ? "" : $"<p>{texts["page farewell folder"]}</p>{LeftToRight(folder)}")}
            """
        );

    /// <summary>A line with a path or an option, which is written from left to right in every language.</summary>
    private static string LeftToRight(string text) => $"""<p><b dir="ltr">{WebUtility.HtmlEncode(text)}</b></p>""";
}
