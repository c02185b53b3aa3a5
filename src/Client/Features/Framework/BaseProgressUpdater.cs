using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>Shows one progress in several places at once: in bars, in filled pictures, and in a text such as "3/10".</summary>
public sealed class BaseProgressUpdater
{
    public ProgressBar? progressBar { get; set; }

    public IReadOnlyList<ProgressBar> progressBars { get; set; } = [];

    public Label? amountText { get; set; }

    public IReadOnlyList<Picture> fillImages { get; set; } = [];

    /// <summary>The seconds in which the bars, pictures and text change to a new progress.</summary>
    public float fillDuration { get; set; } = 1;

    /// <summary>The progress that was shown last, from which the next animation goes on.</summary>
    public float previousProgression { get; set; }

    public int previousBalance { get; set; }

    public void UpdateProgress(
        bool animate,
        IProgressRequester iProgress,
        FormatType formatType,
        string textPrefix = "",
        string textSuffix = ""
    ) =>
        UpdateProgress(
            animate,
            iProgress.progression,
            iProgress.balance,
            iProgress.cap,
            iProgress.baseFeature,
            formatType,
            textPrefix,
            textSuffix
        );

    public void UpdateProgress(
        bool animate,
        float progression,
        int balanceValue,
        int capValue,
        IBaseFeature baseFeature,
        FormatType formatType,
        string textPrefix = "",
        string textSuffix = ""
    )
    {
        var cap = NumberFormat.Format(capValue, "", formatType);
        var bars = progressBars.Prepend(progressBar).OfType<ProgressBar>();
        if (animate)
        {
            foreach (var bar in bars)
                bar.SetValueAnimated(progression, fillDuration, previousProgression);
            if (amountText != null)
                baseFeature.CountNumbers(
                    amountText,
                    previousBalance,
                    balanceValue,
                    fillDuration,
                    textPrefix,
                    $"/{cap}{textSuffix}"
                );
            foreach (var image in fillImages)
            {
                image.Tween().Kill();
                image.Tween().Number(image.Fill, progression, fillDuration, fill => image.Fill = (float)fill);
            }
        }
        else
        {
            foreach (var bar in bars)
                bar.SetValue(progression);
            foreach (var image in fillImages)
                image.Fill = progression;
            if (amountText != null)
                amountText.Text =
                    capValue == 0
                        ? Bg.M.text.GetText("FREE")
                        : $"{textPrefix}{NumberFormat.Format(balanceValue, "", formatType)}/{cap}{textSuffix}";
        }
        previousBalance = balanceValue;
        previousProgression = progression;
    }

    /// <summary>
    /// Shows the progress like <see cref="UpdateProgress(bool, float, int, int, IBaseFeature, FormatType, string, string)"/>, and
    /// ends when the animation has ended.
    /// </summary>
    public IEnumerator UpdateProgressRoutine(
        bool animate,
        float progression,
        int balanceValue,
        int capValue,
        IBaseFeature baseFeature,
        FormatType formatType,
        string textPrefix = "",
        string textSuffix = ""
    )
    {
        UpdateProgress(animate, progression, balanceValue, capValue, baseFeature, formatType, textPrefix, textSuffix);
        if (animate)
            yield return Wait.Seconds(fillDuration);
    }
}
