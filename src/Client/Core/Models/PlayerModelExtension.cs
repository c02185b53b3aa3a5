namespace Kestrune.Client.Core;

/// <summary>What can be asked of either player at the board.</summary>
public static class PlayerModelExtension
{
    private const string GeneratedPrefix = "pl";
    private const int GeneratedLength = 5;

    public static bool IsOpponent(this IPlayerModel player) => player is OpponentModel;

    /// <summary>False for the names that the server makes up: "pl" and at least three digits.</summary>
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
