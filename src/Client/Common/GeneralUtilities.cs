namespace Kestrune.Client.Common;

/// <summary>Converts times and names.</summary>
public static class GeneralUtilities
{
    public static int ToMiliseconds(float time) => (int)(time * 1000);

    /// <summary>Converts a name like DAILY_BONUS_READY to DailyBonusReady.</summary>
    public static string ToTermFormat(string text) =>
        string.Concat(
            text.ToLowerInvariant()
                .Split('_', StringSplitOptions.RemoveEmptyEntries)
                .Select(word => char.ToUpperInvariant(word[0]) + word[1..])
        );
}
