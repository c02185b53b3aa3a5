namespace Kestrune.LocalServer.Features;

/// <summary>Draws where not everything is equally likely.</summary>
internal static class Lots
{
    /// <param name="chance">Where luck comes from.</param>
    /// <param name="shares">How likely each is among all.</param>
    /// <returns>The place of the one that was drawn.</returns>
    public static int Draw(this Random chance, params IEnumerable<int> shares)
    {
        var all = shares.ToArray();
        var left = chance.Next(all.Sum());
        return Array.FindIndex(all, share => (left -= share) < 0);
    }
}
