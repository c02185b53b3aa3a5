namespace Kestrune.Client.Economy;

/// <summary>The strips that slide in where nothing on screen shows the balance or the packs.</summary>
public partial class BgCometEffectsController
{
    private BalanceMiniHeaderView? _miniHeader;
    private PacksMiniHeaderView? _miniPacks;

    public BalanceMiniHeaderView miniHeader => Ready(ref _miniHeader, Bg.assets.templates.miniHeader);

    public PacksMiniHeaderView miniPacks => Ready(ref _miniPacks, Bg.assets.templates.miniPacks);

    private static T Ready<T>(ref T? view, SceneObjectRef template)
        where T : MiniHeaderView
    {
        if (view is { IsDestroyed: false })
            return view;
        view = template.Instantiate<T>(Bg.V.effectsLayer);
        // What flies there passes over it.
        view.Node.MoveToBack();
        view.InitView();
        return view;
    }
}
