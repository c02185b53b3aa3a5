using System.Net;
using Kestrune.Content;

namespace Kestrune.LocalServer;

/// <summary>The pages for the browser with help and information.</summary>
internal static class Pages
{
    /// <summary>The field of the page for support in which players write.</summary>
    public const string Words = "words";

    /// <summary>How many letters players can write on the page for support.</summary>
    public const int MostLetters = 2000;

    public static readonly Page Privacy = new(
        "Your privacy",
        """
        <p>Your account, your games and your settings stay on the machine that serves the game.</p>
        <p>Nothing is sent to anybody else. If you sign in with an account from elsewhere, you are known here by the name you have there, and by nothing more.</p>
        """
    );

    /// <summary>The page for players who want to tell something to whoever runs the server.</summary>
    /// <param name="isHere">Whether the visitor is at the machine on which the server runs.</param>
    /// <param name="logFile">The file of the server's log; null if the log is no file.</param>
    public static Page Support(bool isHere, string? logFile) =>
        new(
            "Contact us",
            $"""
            <form method="post">
              <textarea name="{Words}" required autofocus rows="6" maxlength="{MostLetters}" aria-label="Contact us"></textarea>
              <button>Send</button>
            </form>
            """
                + (
                    !isHere
                        ? "<p>Your words go into the log of the server you play on. If you need an answer, ask whoever runs it.</p>"
                    : logFile == null ? "<p>Your words stay in the game’s log on this computer.</p>"
                    : $"<p>Your words stay in the game’s log on this computer:</p><p><b>{WebUtility.HtmlEncode(logFile)}</b></p>"
                )
        );

    /// <summary>The page that thanks a player for what they have written on the page for support.</summary>
    /// <inheritdoc cref="Support"/>
    public static Page Thanks(bool isHere) =>
        new(
            "Contact us",
            isHere
                ? "<p>Thank you! Your report is in the game’s log on this computer.</p>"
                : "<p>Thank you! Your report has reached us.</p>"
        );

    /// <summary>
    /// A page that answers questions of new players, in their language if it is translated, or else in English.
    /// </summary>
    public static Page Help(string language)
    {
        var texts = (TextMap.Load(language) ?? TextMap.Load("en")!)
            .Elements("key")
            .Where(key => key.Attribute("label")!.Value.StartsWith("help ", StringComparison.Ordinal))
            .Select(key => key.Attribute("text")!.Value)
            .ToList();
        var answered = texts.Skip(1).Chunk(2).Select(pair => $"<p><b>{pair[0]}</b><br>{pair[1]}</p>");
        return new(texts[0], string.Concat(answered));
    }

    /// <summary>A page that tells somebody who was invited how to join.</summary>
    /// <param name="server">The host and port under which the visitor has found the page.</param>
    /// <param name="code">The inviter's code from the link.</param>
    public static Page Invitation(string server, string? code) =>
        new(
            "You’re invited to a game",
            $"<p>Start Kestrune Backgammon on this server:</p><p><b>--http http://{WebUtility.HtmlEncode(server)}/</b></p>"
                + $"<p>Then open Friends, and enter this code:</p><h2>{WebUtility.HtmlEncode(code)}</h2>"
        );

    /// <summary>The page that tells players how to delete their account.</summary>
    /// <param name="folder">The folder of the accounts; null for visitors from other machines.</param>
    public static Page Leave(string? folder) =>
        new(
            "Delete my account",
            "<p>You can delete your account in the game, under Settings: your name and picture, coins, gems and level, everything you have "
                + "won, bought and collected, and the link to the account you sign in with. It happens at once, and for good.</p>"
                + "<p>Games you have played stay with your opponents: they keep what they have won or lost.</p>"
                + (
                    folder == null
                        ? ""
                        : $"<p>All accounts on this machine are in this folder:</p><p><b>{WebUtility.HtmlEncode(folder)}</b></p>"
                )
        );
}
