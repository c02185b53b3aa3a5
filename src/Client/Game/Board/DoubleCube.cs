using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// The doubling cube. It lies sunk in the bar until somebody doubles, rises when a double is offered, and then lies on its
/// owner's side.
/// </summary>
public class DoubleCube : BgViewBehaviour, IPointerPress
{
    /// <summary>The number on the cube in games in which nobody can double.</summary>
    public const int NoDoubling = 64;

    private const int LowestDouble = 2;
    private const float MoveDelay = 2;
    private const double MoveTime = 0.42;

    /// <summary>The scale of the cube while a double is offered.</summary>
    private const float Offered = 52f / 46;
    private const byte Dimmed = 77;

    private static readonly SKColor Grey = Css.Color("#6b7274");

    /// <summary>The colour of the number on the cube in the bar, if players can double.</summary>
    private static readonly SKColor Red = Css.Color("#a81c10");

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Panel _bg = null!;

    /// <summary>The recess in the bar in which the cube lies until somebody doubles.</summary>
    [FromView]
    private readonly Panel _rest = null!;

    [FromView]
    private readonly Node _restTitle = null!;

    [FromView]
    private readonly TextField _restValue = null!;

    [FromView]
    private readonly TextField _doubleValue = null!;

    [FromView]
    private readonly Node _glow = null!;

    /// <summary>The light around the cube while a double awaits its answer.</summary>
    [FromView]
    private readonly Node _light = null!;

    [FromView]
    private readonly Node _middlePos = null!;

    [FromView]
    private readonly Node _topPos = null!;

    [FromView]
    private readonly Node _bottomPos = null!;

    private bool _isPlayerOwner;
    private bool _isoponentOwner;

    /// <summary>Whether a double has been offered and not answered yet.</summary>
    public bool isOffered { get; private set; }

    private static GameModel game => Bg.M.game;

    /// <summary>
    /// Whether a click on the cube may show a tooltip about doubling: only at tables for coins where nobody can double.
    /// </summary>
    private static bool CanExplain =>
        game.maxDoubleValue < LowestDouble && Bg.M.gameCollection.tableType?.IsTournament() != true;

    /// <summary>Brings the cube to the middle of the board while a double is offered.</summary>
    public void Offer()
    {
        isOffered = true;
        _isPlayerOwner = _isoponentOwner = false;
        var middle = _middlePos.WorldPosition;
        if (!_container.Active)
            _container.WorldPosition = middle;
        (_container.Active, _rest.Node.Active) = (true, true);
        _rest.Painter = new RestingCubePainter { IsEmpty = true };
        _restTitle.Active = _restValue.Node.Active = false;
        _doubleValue.text = Write(game.doubleValue);
        _container.Tween().MoveWorld(middle, MoveTime, Ease.InOutSine);
        _container.Tween().Scale(Offered, MoveTime, Ease.OutBack);
        _light.Active = true;
        _light.Tween().Fade(1, MoveTime, from: 0);
    }

    /// <summary>Ends the offer of a double; without an owner the cube goes back into the bar.</summary>
    public void Settle()
    {
        _light.Active = isOffered = false;
        _container.Tween().Scale(1, MoveTime);
        if (game.doubleCubeOwner == BgColor.NoOwner)
            LayInBar();
    }

    /// <summary>Moves the cube to its new owner's side, if the owner has changed.</summary>
    public void SetOwner()
    {
        if (isOffered)
            return;
        var owner = game.doubleCubeOwner;
        var isPlayers = owner == game.playerColor;
        if (owner == BgColor.NoOwner || (isPlayers ? _isPlayerOwner : _isoponentOwner))
            return;
        _isPlayerOwner = isPlayers;
        _isoponentOwner = !isPlayers;
        if (!_container.Active)
            _container.Tween().Scale(1, MoveTime, Ease.OutBack, from: 0.7);
        (_container.Active, _rest.Node.Active) = (true, false);
        _glow.Active = true;
        var place = (isPlayers ? _bottomPos : _topPos).WorldPosition;
        Timer.Delay(
            MoveDelay - (float)MoveTime,
            () =>
            {
                // The next double may have been offered meanwhile, and then the cube stays in the middle.
                if (isOffered)
                    return;
                _container.Tween().MoveWorld(place, MoveTime, Ease.InOutSine).OnDone(() => _glow.Active = false);
                Bg.C.sound.PlaySfx("CUBE_TURN");
            },
            cancel: () => !isDisplayed
        );
    }

    public void SetValue(int value)
    {
        if (isOffered)
            return;
        var figure = game.doubleCubeOwner == BgColor.NoOwner ? _restValue : _doubleValue;
        figure.text = Write(value);
        if (IsExhausted())
            figure.fontColor = figure.fontColor.WithAlpha(Dimmed);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (CanExplain && !game.isWatchGame && Bg.C.game.CanShowDoubleCubeToolTip())
            Bg.C.tooltip.ShowTooltip(TooltipId.DOUBLE_CUBE_TOOLTIP);
    }

    protected override void Init()
    {
        base.Init();
        _topPos.Active = _bottomPos.Active = _middlePos.Active = false;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _isPlayerOwner = _isoponentOwner = false;
        _glow.Active = _light.Active = isOffered = false;
        LayInBar();
        _bg.Painter = new CubePainter("");
    }

    /// <summary>Lays the cube into the bar, where it stays until somebody doubles.</summary>
    private void LayInBar()
    {
        var isRegular = Bg.M.gameCollection.IsRegularTournament;
        var canDouble = !isRegular && game.maxDoubleValue >= LowestDouble;
        _container.Active = false;
        _rest.Node.Active = !isRegular;
        _rest.Painter = new RestingCubePainter { IsGrey = !canDouble };
        _restTitle.Active = canDouble;
        _restValue.Node.Active = true;
        _restValue.fontColor = canDouble ? Red : Grey;
        _restValue.text = Write(canDouble ? game.maxDoubleValue : NoDoubling);
    }

    private static string Write(int value) => value.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>Whether no further double is possible.</summary>
    private static bool IsExhausted()
    {
        if (game.maxDoubleValue == game.doubleValue)
            return true;
        if (Bg.M.gameCollection.tableType?.IsCash() != true)
            return false;
        return Bg.M.player.totalBalance == 0 || Bg.M.opponent.balance == 0 || !game.MaxLossNotReached();
    }
}
