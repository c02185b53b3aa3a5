namespace Kestrune.Client.Features.Framework;

/// <summary>Writes how long something in a lounge still lasts.</summary>
public static class LoungeTime
{
    public const string EndsIn = "feature ends in";

    public static void ShowTimeLeft(this IBaseFeature services, Label text, int seconds, string key = EndsIn) =>
        services.LocaliseText(text, key, Write(seconds));

    /// <summary>
    /// Writes a number of seconds as a clock if it is less than a day, and otherwise as days and hours or longer units.
    /// </summary>
    public static string Write(int seconds) => Dates.Convert(seconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters);
}
