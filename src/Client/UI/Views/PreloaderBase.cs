namespace Kestrune.Client.UI;

/// <summary>The one screen that shows how downloads come along.</summary>
public sealed class PreloaderBase
{
    private readonly PreloaderView _view = Bg.assets.templates.preloaderView.Instantiate<PreloaderView>(
        Bg.V.preloaderLayer
    );

    private PreloaderBase() => _view.Node.Active = false;

    public static PreloaderBase instance => Scene.Current.Single(() => new PreloaderBase());

    public Node gameobject => _view.Node;

    /// <param name="bundles">What is awaited; without any, only the wheel turns.</param>
    public void Show(IReadOnlyCollection<string>? bundles = null) => _view.Show(bundles);

    public void Hide()
    {
        _view.Clear();
        _view.Node.Active = false;
    }
}
