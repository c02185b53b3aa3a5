namespace Kestrune.Client.Economy;

/// <summary>The strips that slide in where nothing on screen shows the balance, the packs or whatever else is coming.</summary>
public partial class BgCometEffectsController
{
    /// <summary>So many kinds of goods are counted at once.</summary>
    private const int MostKinds = 4;

    private readonly GoodsMiniHeaderView?[] _miniGoods = new GoodsMiniHeaderView?[MostKinds];
    private BalanceMiniHeaderView? _miniHeader;
    private PacksMiniHeaderView? _miniPacks;

    public BalanceMiniHeaderView miniHeader => Ready(ref _miniHeader, Bg.assets.templates.miniHeader);

    public PacksMiniHeaderView miniPacks => Ready(ref _miniPacks, Bg.assets.templates.miniPacks);

    /// <summary>The strip on which a kind of goods is counted: that which shows it already, or the first that is free.</summary>
    public GoodsMiniHeaderView GetMiniGoods(string kind)
    {
        var place = Array.FindIndex(_miniGoods, strip => IsOpen(strip) && strip!.kind == kind);
        if (place < 0)
            place = Math.Max(0, Array.FindIndex(_miniGoods, strip => !IsOpen(strip)));
        return Ready(ref _miniGoods[place], Bg.assets.templates.miniGoods);

        static bool IsOpen(GoodsMiniHeaderView? strip) => strip is { IsDestroyed: false, isOpen: true };
    }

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
