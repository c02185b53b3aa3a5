namespace Kestrune.Client.Tournaments;

/// <summary>
/// Reads the tournament names that the server sends. "~" separates their parts. The first two parts are shown, and their first
/// word names the picture.
/// </summary>
public static class TournamentName
{
    private const char Separator = '~';

    public static string Shown(string name) => string.Join(' ', name.Split(Separator).Take(2));

    /// <summary>The shown part of a name, in the player's language and in capitals.</summary>
    public static string Local(string? shown) =>
        Bg.M.text.GetText($"tournament {shown?.ToLowerInvariant()}") is { Length: > 0 } local
            ? local
            : shown?.ToUpperInvariant() ?? "";

    /// <summary>Splits a tournament's name for the two halves of the board, from left to right.</summary>
    public static string[] Halves(string name)
    {
        var shown = Shown(name);
        var local = Local(shown);
        if (local == shown.ToUpperInvariant())
            return [.. name.ToUpperInvariant().Split(Separator).Take(2)];
        var halves = local.Split(local.Contains(' ') ? ' ' : '-', 2);
        return Bg.M.text.dir == LangDir.RTL ? [.. halves.Reverse()] : halves;
    }

    public static string Picture(string shown) => shown.Split(' ')[0];
}
