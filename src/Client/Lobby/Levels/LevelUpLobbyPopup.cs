/*
 * Shows a new level in two stages. OnAdded fills in the texts while the popup is transparent, and
 * the end of the enter animation starts FillBar. When the bar is full, Celebrate removes it,
 * reveals the popup and plays the effects. The numbers are read from the player, level-up and
 * bonus models, so these must be updated before the popup is added.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Celebrates a new level and shows what it brings.</summary>
public class LevelUpLobbyPopup : BgPopupBase, ISharesWin
{
    public const string TEXT_KEY_CLOSE_BUTTON = "level up close button";
    public const string TEXT_KEY_TITLE = "level up top txt";
    public const string TEXT_KEY_MEGA_BONUS_LEFT_SIDE = "level up left txt";
    public const string TEXT_KEY_HOURLY_BONUS_RIGHT_SIDE = "level up right txt";

    /// <summary>The seconds in which the bar to the new level fills.</summary>
    private const float Way = 0.9f;

    [FromView]
    private readonly TextField _levelTxt = null!;

    [FromView]
    private readonly TextField _topTxt = null!;

    [FromView]
    private readonly TextField _topVal = null!;

    [FromView]
    private readonly Node _rewardIcon = null!;

    [FromView]
    private readonly TextField _leftTxt = null!;

    [FromView]
    private readonly TextField _rightTxt = null!;

    [FromView]
    private readonly TextField _leftVal = null!;

    [FromView]
    private readonly TextField _rightVal = null!;

    [FromView]
    private readonly Node _emblem = null!,
        _reward = null!;

    [FromView]
    private readonly Emitter _sparks = null!;

    /// <summary>
    /// Null until the enter animation has ended. The bar is created under the popup's parent, so
    /// the popup has to destroy it itself.
    /// </summary>
    private Node? _bar;

    public LevelUpLobbyPopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>The most coins that the wheel of the mega bonus can bring; 0 while that isn't known.</summary>
    public static long MaxWin =>
        (Bg.M.bonus.megaBonusSegmentsMatrix ?? [])
            .Where(row => row.Count > 0)
            .Select(row => (double)row[0])
            .Where(value => double.IsFinite(value) && value >= 1)
            .Select(value => (long)value)
            .DefaultIfEmpty()
            .Max();

    public SharedWin sharedWin =>
        new(
            FaceookShareEventId.LEVEL_UP_EVENT,
            Bg.M.text.GetText("share picture level", Level),
            Bg.M.levelUp.bonusCoins,
            _emblem
        );

    private static int Level => Bg.M.player.level;

    public static LevelUpLobbyPopup Create(Node? parent = null) =>
        Bg.assets.templates.levelup.Instantiate<LevelUpLobbyPopup>(parent);

    public override void Close()
    {
        // The player's XP takes the new total only on closing; a total of 0 leaves it unchanged.
        if (Bg.M.levelUp.totalXP > 0)
            Bg.M.player.xp = Bg.M.levelUp.totalXP;
        base.Close();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Only Celebrate sets the alpha back to 1, so the popup stays unseen if the bar's callback
        // doesn't come.
        SetPopupAlpha(0);
        closeButton?.button.SetTextMapping(TEXT_KEY_CLOSE_BUTTON);
        _levelTxt.text = $"{Level}";
        var bonus = Bg.M.levelUp.bonusCoins;
        _topTxt.SetTextMapping(TEXT_KEY_TITLE);
        _topVal.text = bonus >= 1 ? Currency.Short(bonus) : "";
        _rewardIcon.Active = bonus >= 1;
        _leftTxt.SetTextMapping(TEXT_KEY_MEGA_BONUS_LEFT_SIDE);
        // MaxWin skips empty rows and first values that are below 1 or not finite, and gives 0 if
        // none remain.
        _leftVal.text = Currency.Long(MaxWin);
        _rightTxt.SetTextMapping(TEXT_KEY_HOURLY_BONUS_RIGHT_SIDE);
        _rightVal.text = Currency.Long(Bg.M.bonus.hourlyBonusAmount);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // Clears a bar that is still filling when the popup is removed early.
        _bar?.Destroy();
    }

    protected override void OnEnterAnimationComplete()
    {
        base.OnEnterAnimationComplete();
        FillBar();
    }

    /// <summary>Fills the bar that leads to the new level. The celebration begins when the bar is full.</summary>
    private void FillBar()
    {
        _bar = Bg.assets.content.Template("levelBar")!.Create(Node.Parent!);
        // A game can bring several levels. Without a game, it isn't known where the player began.
        var before = Bg.M.game?.lastLevel is > 0 and var last && last < Level ? last : Level - 1;
        // With Level 9, a lastLevel of 7 shows 7; a lastLevel of 0 or 9, or no game, shows 8.
        _bar.Descendant("from")!.Get<Label>()!.Text = $"{before}";
        _bar.Descendant("to")!.Get<Label>()!.Text = $"{Level}";
        // Math.Clamp would let NaN through, hence the test for a finite number first. A ratio of
        // 1.3 becomes 1, and a missing one starts the bar empty.
        var from = Bg.M.game?.lastXpProgressRatio is { } ratio && double.IsFinite(ratio) ? Math.Clamp(ratio, 0, 1) : 0;
        _bar.Descendant("way")!.Get<ProgressBar>()!.SetValueAnimated(1, Way, (float)from, Celebrate);
    }

    private void Celebrate()
    {
        // The bar's callback may come when the popup is no longer displayed, and must then play
        // nothing.
        if (!isDisplayed)
            return;
        _bar?.Destroy();
        SetPopupAlpha(1);
        Bg.C.sound.PlaySfx("LEVEL_UP");
        _sparks.Play();
        _emblem.Tween().PunchScale(0.35, 0.9);
        _reward.Tween().PunchScale(0.16, 0.8);
    }
}
