using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>The doubling cube. It lies in the middle until a double is accepted, then on the side of its owner.</summary>
public class DoubleCube : BgViewBehaviour, IPointerPress
{
    /// <summary>What the cube shows where nobody can double.</summary>
    public const int NoDoubling = 64;

    private const int LowestDouble = 2;
    private const float MoveDelay = 2;
    private const byte Dimmed = 77;

    private static readonly SKColor Grey = new(128, 128, 128);

    /// <summary>The highest value that the cube can reach, as long as nobody owns it.</summary>
    private static readonly SKColor Red = new(255, 0, 0);

    private static readonly SKColor Ink = Css.Color("#3a2010");

    [FromView]
    private Node _container = null!;

    [FromView]
    private Panel _bg = null!;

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
    private bool CanExplain =>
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
        _glow.Active = true;
        var place = (isPlayers ? _bottomPos : _topPos).WorldPosition;
        Timer.Delay(
            MoveDelay,
            () =>
            {
                _container.WorldPosition = place;
                _glow.Active = false;
                Bg.C.sound.PlaySfx("CUBE_TURN");
            },
            cancel: () => !isDisplayed
        );
    }

    public void SetValue(int value)
    {
        SetText(value);
        if (game.doubleCubeOwner != BgColor.NoOwner)
            _doubleValue.fontColor = Ink;
        if (IsExhausted())
            _doubleValue.fontColor = _doubleValue.fontColor.WithAlpha(Dimmed);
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
        _container.Active = !isRegular;
        _bg.Painter = new CubePainter("") { IsGrey = !canDouble };
        _doubleValue.fontColor = canDouble ? Red : Grey;
        SetText(canDouble ? game.maxDoubleValue : NoDoubling);
    }

    private void SetText(int value) =>
        _doubleValue.text = value.ToString(System.Globalization.CultureInfo.InvariantCulture);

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
