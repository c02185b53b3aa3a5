namespace Kestrune.LocalServer.Features;

/// <summary>Draws between things that aren't equally likely.</summary>
internal static class Lots
{
    /// <summary>Draws one of several things, each of which has its own chance.</summary>
    /// <param name="shares">How likely each thing is, compared with the others.</param>
    /// <returns>The index of the thing that was drawn.</returns>
    public static int Draw(this Random chance, params IEnumerable<int> shares)
    {
        var all = shares.ToArray();
        var left = chance.Next(all.Sum());
        return Array.FindIndex(all, share => (left -= share) < 0);
    }
}
