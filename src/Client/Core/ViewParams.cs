namespace Kestrune.Client.Core;

/// <summary>The layers of the screen, as the view "screen" has them.</summary>
public sealed class ViewParams : Component
{
    [FromView]
    private Node _room = null!,
        _uiAreaGuide = null!,
        _viewport = null!,
        _behindPopups = null!,
        _modalDusk = null!,
        _backLayer = null!,
        _welcomeLayer = null!,
        _schoolingLayer = null!,
        _splashLoadingLayer = null!,
        _floatLayer = null!,
        _effectsLayer = null!,
        _preloaderLayer = null!,
        _playWithFriendsContainer = null!;

    /// <summary>Everything that the client shows lies below it.</summary>
    public Node viewRoot => Node;

    public Node room => _room;

    public Node viewport => _viewport;

    /// <summary>As wide as the edges may be apart at which the player has to look.</summary>
    public Node uiAreaGuide => _uiAreaGuide;

    /// <summary>Screens: lobby, game, tournaments.</summary>
    public Node backLayer => _backLayer;

    /// <summary>Tooltips and hints.</summary>
    public Node welcomeLayer => _welcomeLayer;

    public Node schoolingLayer => _schoolingLayer;

    public Node splashLoadingLayer => _splashLoadingLayer;

    /// <summary>Popups; its first child darkens what lies behind them.</summary>
    public Node floatLayer => _floatLayer;

    /// <summary>Coins and other things that fly over everything.</summary>
    public Node effectsLayer => _effectsLayer;

    public Node preloaderLayer => _preloaderLayer;

    public Node playWithFriendsContainer => _playWithFriendsContainer;

    /// <summary>Behind a popup that fills the window nothing has to be drawn, however much changes there.</summary>
    public void ShowBehindPopups(bool isShown)
    {
        _room.Alpha = _behindPopups.Alpha = isShown ? 1 : 0;
        _modalDusk.Active = isShown;
    }

    public static ViewParams Create(Node root) =>
        BgAssetsCollection.shipped.Template("screen")!.Create<ViewParams>(root);
}
