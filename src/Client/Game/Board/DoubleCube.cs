using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// The doubling cube. Until a double is accepted it lies sunk in the bar and tells how high it may go; then it rises, and goes to its
/// owner's side.
/// </summary>
public class DoubleCube : BgViewBehaviour, IPointerPress
{
    /// <summary>What the cube shows where nobody can double.</summary>
    public const int NoDoubling = 64;

    private const int LowestDouble = 2;
    private const float MoveDelay = 2;
    private const double MoveTime = 0.42;
    private const byte Dimmed = 77;

    private static readonly SKColor Grey = Css.Color("#6b7274");

    /// <summary>The highest value that the cube can reach, as long as nobody owns it.</summary>
    private static readonly SKColor Red = Css.Color("#a81c10");

    [FromView]
    private Node _container = null!;

    [FromView]
    private Panel _bg = null!;

    /// <summary>The cube as long as nobody owns it.</summary>
    [FromView]
    private Panel _rest = null!;

    [FromView]
    private Node _restTitle = null!;

    [FromView]
    private TextField _restValue = null!;

    [FromView]
    private TextField _doubleValue = null!;

    [FromView]
    private Node _glow = null!;

    [FromView]
    private Node _topPos = null!;

    [FromView]
    private Node _bottomPos = null!;

    private bool _isPlayerOwner;
    private bool _isoponentOwner;

    private static GameModel game => Bg.M.game;

    /// <summary>Only a cube that can't be used explains itself.</summary>
    private static bool CanExplain =>
        game.maxDoubleValue < LowestDouble && Bg.M.gameCollection.tableType?.IsTournament() != true;

    /// <summary>Moves the cube when it has another owner than before.</summary>
    public void SetOwner()
    {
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
                _container.Tween().MoveWorld(place, MoveTime, Ease.InOutSine).OnDone(() => _glow.Active = false);
                Bg.C.sound.PlaySfx("CUBE_TURN");
            },
            cancel: () => !isDisplayed
        );
    }

    public void SetValue(int value)
    {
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
        _topPos.Active = _bottomPos.Active = false;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _isPlayerOwner = _isoponentOwner = false;
        _glow.Active = false;
        var isRegular = Bg.M.gameCollection.IsRegularTournament;
        var canDouble = !isRegular && game.maxDoubleValue >= LowestDouble;
        _container.Active = false;
        _rest.Node.Active = !isRegular;
        _rest.Painter = new RestingCubePainter { IsGrey = !canDouble };
        _restTitle.Active = canDouble;
        _restValue.fontColor = canDouble ? Red : Grey;
        _restValue.text = Write(canDouble ? game.maxDoubleValue : NoDoubling);
        _bg.Painter = new CubePainter("");
    }

    private static string Write(int value) => value.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>Whether no further double is possible.</summary>
    private static bool IsExhausted()
    {
        if (game.maxDoubleValue == game.doubleValue)
            return true;
        if (Bg.M.gameCollection.tableType?.IsCash() != true)
            return false;
        return Bg.M.player.balance == 0 || Bg.M.opponent.balance == 0 || !game.MaxLossNotReached();
    }
}
