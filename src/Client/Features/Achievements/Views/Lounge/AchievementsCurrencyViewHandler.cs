using System.Globalization;

namespace Kestrune.Client.Features.Achievements;

/// <summary>Shows how many medals the player has of one kind.</summary>
public sealed class AchievementsCurrencyViewHandler : AchievementsLoungeModuleBase
{
    /// <summary>The seconds in which the label counts to the new number of medals.</summary>
    private const float CountDuration = 0.75f;

    [FromView]
    private readonly Label _txt = null!;

    /// <summary>Whether the view shows the medals of the tasks for several days, and not those of the day.</summary>
    public bool isMultiday { get; set; }

    private long Balance => controller.BalanceOf(isMultiday);

    protected override void OnSetModel()
    {
        Listen(controller.onPanelChange, _ => Show(null));
        Listen(
            controller.onItemBalanceChange,
            change =>
            {
                if (change.isMulti == isMultiday)
                    Show(change.previous);
            }
        );
        _txt.Text = Currency.Long(Balance);
    }

    protected override void OnProgressChange() => Show(null);

    /// <param name="from">The number from which the label counts to the new one; null for the number that it shows.</param>
    private void Show(long? from)
    {
        if (_txt.IsLive)
            services.CountNumbers(_txt, from ?? Shown, Balance, CountDuration, "", "");
        else
            _txt.Text = Currency.Long(Balance);
    }

    private long Shown =>
        long.TryParse(_txt.Text, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var number)
            ? number
            : 0;
}
