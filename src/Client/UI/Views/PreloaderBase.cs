namespace Kestrune.Client.UI;

/// <summary>Shows and hides the view with the progress of downloads, which all callers share.</summary>
public sealed class PreloaderBase
{
    private readonly PreloaderView _view = Bg.assets.templates.preloaderView.Instantiate<PreloaderView>(
        Bg.V.preloaderLayer
    );

    private PreloaderBase() => _view.Node.Active = false;

    public static PreloaderBase instance => Scene.Current.Single(() => new PreloaderBase());

    public Node gameobject => _view.Node;

    /// <param name="bundles">The bundles to wait for. When all are on this device, there is only a waiting sign.</param>
    public void Show(IReadOnlyCollection<string>? bundles = null) => _view.Show(bundles);

    /// <summary>
    /// Hides the view while a popup comes into sight. The darkness fades, since all that lies behind both would otherwise light up
    /// for a moment.
    /// </summary>
    public void GiveWay() => _view.FadeOut();

    public void Hide()
    {
        _view.Clear();
        _view.Node.Active = false;
    }
}
