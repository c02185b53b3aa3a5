namespace Kestrune.Client.Core;

/// <summary>The layers in which the client shows its screens, popups and effects, from the view "screen".</summary>
public sealed class ViewParams : Component
{
    [FromView]
    private readonly Node _room = null!,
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

    /// <summary>The root of all that the client shows.</summary>
    public Node viewRoot => Node;

    public Node room => _room;

    public Node viewport => _viewport;

    /// <summary>The area in which controls stay together, however wide the window is.</summary>
    public Node uiAreaGuide => _uiAreaGuide;

    /// <summary>The layer of the screens: lobby, game, tournaments.</summary>
    public Node backLayer => _backLayer;

    /// <summary>The layer of tooltips and hints.</summary>
    public Node welcomeLayer => _welcomeLayer;

    public Node schoolingLayer => _schoolingLayer;

    public Node splashLoadingLayer => _splashLoadingLayer;

    /// <summary>The layer of popups. Its first child darkens what is behind them.</summary>
    public Node floatLayer => _floatLayer;

    /// <summary>The layer of coins and other things that fly over screens and popups.</summary>
    public Node effectsLayer => _effectsLayer;

    public Node preloaderLayer => _preloaderLayer;

    public Node playWithFriendsContainer => _playWithFriendsContainer;

    /// <summary>Shows or hides what is behind popups. Behind a popup that fills the window, nothing needs to be drawn.</summary>
    public void ShowBehindPopups(bool isShown)
    {
        _room.Alpha = _behindPopups.Alpha = isShown ? 1 : 0;
        _modalDusk.Active = isShown;
    }

    public static ViewParams Create(Node root) =>
        BgAssetsCollection.shipped.Template("screen")!.Create<ViewParams>(root);
}
