using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Shows names, counting numbers, times and gradients in texts.</summary>
public static class TextFieldExtensions
{
    /// <summary>The fewest seconds in which a number counts up or down, so that the player can see it.</summary>
    private const float ShortestCount = 0.2f;

    /// <summary>The name of the label that stands before a remaining time, with words such as "Ends in".</summary>
    private const string EndsIn = "endsIn";

    public static Label? GetRichText(this TextField field) => field.Node.Get<Label>();

    /// <summary>Shows a person's name as they write it, in the direction in which it is read.</summary>
    public static void SetName(this TextField field, string? name) => field.GetRichText()?.SetName(name);

    public static void SetName(this Label label, string? name)
    {
        label.Direction = LangTools.IsRTLString(name) ? TextDirection.RightToLeft : TextDirection.LeftToRight;
        label.Text = label.Rich ? RichText.Escape(name ?? "") : name ?? "";
    }

    public static void SetVerticalGradient(this TextField field, SKColor bottom, SKColor top) =>
        field.GetRichText()?.SetVerticalGradient(bottom, top);

    /// <summary>
    /// Counts from one number to another in this text, until another text is written into it. A count that is broken off by this or
    /// by another count never settles its promise.
    /// </summary>
    public static IPromise CountNumbers(
        this TextField field,
        long from,
        long to,
        float duration,
        string left = "",
        string right = "",
        CurrencyFormat format = CurrencyFormat.LONG_NO_DECIMAL
    ) => field.GetRichText()!.CountNumbers(from, to, duration, left, right, format);

    /// <summary>
    /// Counts from the number in this text to another one. If the text isn't a plain number, the count begins with 0.
    /// </summary>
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
            var (share, shown) = (0.0, "");
            try
            {
                do
                {
                    Show(from + (long)Math.Floor((to - from) * share));
                    shown = label.Text;
                    yield return null;
                    share += label.Scene.Clock.Delta / Math.Max(ShortestCount, duration);
                } while (share < 1 && label.Text == shown);
            }
            finally
            {
                // If the label is hidden meanwhile, it shows the last number when it comes back. A newer text stays.
                if (label.Text == shown && (share >= 1 || !label.IsLive))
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

    /// <summary>Shows the remaining time of a timer that counts seconds. A hidden text keeps its old time.</summary>
    public static void SetTimerText(this TextField field, Timer? timer, Dates.TimerTextMode mode, string prefix = "") =>
        field.GetRichText()?.SetTimerText(timer, mode, prefix);

    public static void SetTimerText(this Label label, Timer? timer, Dates.TimerTextMode mode, string prefix = "")
    {
        if (timer != null && label.IsDue())
            label.ShowTime(prefix, timer.remainingCount, mode);
    }

    public static void SetTimerText(this Label label, int seconds, Dates.TimerTextMode mode, string prefix = "")
    {
        if (seconds > 0 && label.IsDue())
            label.ShowTime(prefix, seconds, mode);
    }

    /// <summary>Shows the text of a key, such as "Ends in", before the remaining time in this field.</summary>
    public static void SayWhatEnds(this TextField field, string key)
    {
        var word = field.Node.Parent?.Child(EndsIn);
        word?.Active = true;
        word?.Get<TextField>()?.SetTextMapping(key);
    }

    /// <summary>Shows that the time is over, in place of the remaining time and the words before it.</summary>
    public static void ShowTimeUp(this TextField field)
    {
        field.Node.Parent?.Child(EndsIn)?.Active = false;
        field.SetTextMapping("challenge expired txt");
    }

    /// <summary>Whether a time has to be written: the player sees the text, or would first see it empty.</summary>
    private static bool IsDue(this Label label) => string.IsNullOrEmpty(label.Text) || label.IsDisplayed();

    private static void ShowTime(this Label label, string prefix, float seconds, Dates.TimerTextMode mode)
    {
        var time = Dates.Convert(seconds, mode);
        label.Direction = LangTools.IsRTLString(time) ? TextDirection.RightToLeft : TextDirection.LeftToRight;
        label.Text = prefix + time;
    }
}
