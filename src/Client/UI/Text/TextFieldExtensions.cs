using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Names, running numbers, times left and gradients in texts.</summary>
public static class TextFieldExtensions
{
    /// <summary>A count shorter than this can't be seen.</summary>
    private const float ShortestCount = 0.2f;

    /// <summary>The word before a time that is left.</summary>
    private const string EndsIn = "endsIn";

    public static Label? GetRichText(this TextField field) => field.Node.Get<Label>();

    /// <summary>Shows what a person calls himself, letter by letter and in the direction in which it is read.</summary>
    public static void SetName(this TextField field, string? name) => field.GetRichText()?.SetName(name);

    public static void SetName(this Label label, string? name)
    {
        label.Direction = LangTools.IsRTLString(name) ? TextDirection.RightToLeft : TextDirection.LeftToRight;
        label.Text = label.Rich ? RichText.Escape(name ?? "") : name ?? "";
    }

    public static void SetVerticalGradient(this TextField field, SKColor bottom, SKColor top) =>
        field.GetRichText()?.SetVerticalGradient(bottom, top);

    /// <summary>Counts up or down between two texts. One that still runs gives way, and its promise never settles.</summary>
    public static IPromise CountNumbers(
        this TextField field,
        long from,
        long to,
        float duration,
        string left = "",
        string right = "",
        CurrencyFormat format = CurrencyFormat.LONG_NO_DECIMAL
    ) => field.GetRichText()!.CountNumbers(from, to, duration, left, right, format);

    /// <summary>Counts on from the number that is shown.</summary>
    public static IPromise CountNumbers(
        this TextField field,
        long to,
        float duration,
        string left = "",
        string right = "",
        CurrencyFormat format = CurrencyFormat.LONG_NO_DECIMAL
    ) => field.CountNumbers(long.TryParse(field.text, out var shown) ? shown : 0, to, duration, left, right, format);

    public static IPromise CountNumbers(
        this Label label,
        long from,
        long to,
        float duration,
        string left = "",
        string right = "",
        CurrencyFormat format = CurrencyFormat.LONG_NO_DECIMAL
    )
    {
        var promise = new Promise();
        label.StopRoutines();
        if (label.IsLive)
            label.Run(Count());
        else
            End();
        return promise;

        IEnumerator Count()
        {
            var share = 0.0;
            try
            {
                for (; share < 1; share += label.Scene.Clock.Delta / Math.Max(ShortestCount, duration))
                {
                    Show(from + (long)Math.Floor((to - from) * share));
                    yield return null;
                }
            }
            finally
            {
                // Hidden halfway, it must not come back with half a number.
                if (share >= 1 || !label.IsLive)
                    End();
            }
        }

        void End()
        {
            Show(to);
            promise.Resolve();
        }

        void Show(long number) => label.Text = left + Currency.Format(number, "", format) + right;
    }

    /// <summary>Shows what is left of a timer that counts seconds, once.</summary>
    public static void SetTimerText(this TextField field, Timer? timer, Dates.TimerTextMode mode, string prefix = "") =>
        field.GetRichText()?.SetTimerText(timer, mode, prefix);

    public static void SetTimerText(this Label label, Timer? timer, Dates.TimerTextMode mode, string prefix = "")
    {
        if (timer != null && label.IsDisplayed())
            label.ShowTime(prefix, timer.remainingCount, mode);
    }

    public static void SetTimerText(this Label label, int seconds, Dates.TimerTextMode mode, string prefix = "")
    {
        if (seconds > 0 && label.IsDisplayed())
            label.ShowTime(prefix, seconds, mode);
    }

    /// <summary>Says before a time what ends then.</summary>
    public static void SayWhatEnds(this TextField field, string key)
    {
        var word = field.Node.Parent?.Child(EndsIn);
        word?.Active = true;
        word?.Get<TextField>()?.SetTextMapping(key);
    }

    /// <summary>Says that a time is over, and nothing before it any more.</summary>
    public static void ShowTimeUp(this TextField field)
    {
        field.Node.Parent?.Child(EndsIn)?.Active = false;
        field.SetTextMapping("challenge expired txt");
    }

    private static void ShowTime(this Label label, string prefix, float seconds, Dates.TimerTextMode mode)
    {
        var time = Dates.Convert(seconds, mode);
        label.Direction = LangTools.IsRTLString(time) ? TextDirection.RightToLeft : TextDirection.LeftToRight;
        label.Text = prefix + time;
    }
}
