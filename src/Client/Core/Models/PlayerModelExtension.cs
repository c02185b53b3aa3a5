namespace Kestrune.Client.Core;

/// <summary>Methods for both players at a board.</summary>
public static class PlayerModelExtension
{
    private const string GeneratedPrefix = "pl";
    private const int GeneratedLength = 5;

    public static bool IsOpponent(this IPlayerModel player) => player is OpponentModel;

    /// <summary>
    /// Whether the player has a name that can be shown: not an empty one, nor one that begins with "pl" and three digits.
    /// </summary>
    public static bool HasNickname(this IPlayerModel player)
    {
        var name = player.nickname;
        return !string.IsNullOrWhiteSpace(name)
            && !(
                name.Length >= GeneratedLength
                && name.StartsWith(GeneratedPrefix, StringComparison.OrdinalIgnoreCase)
                && name[GeneratedPrefix.Length..GeneratedLength].All(char.IsAsciiDigit)
            );
    }
}
