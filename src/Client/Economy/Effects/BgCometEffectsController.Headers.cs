namespace Kestrune.Client.Economy;

/// <summary>Creates the strips to which received goods fly when nothing else on the screen counts them.</summary>
public partial class BgCometEffectsController
{
    /// <summary>The greatest number of strips for goods other than coins and packs.</summary>
    private const int MostKinds = 4;

    private readonly GoodsMiniHeaderView?[] _miniGoods = new GoodsMiniHeaderView?[MostKinds];
    private BalanceMiniHeaderView? _miniHeader;
    private PacksMiniHeaderView? _miniPacks;

    public BalanceMiniHeaderView miniHeader => Ready(ref _miniHeader, Bg.assets.templates.miniHeader);

    public PacksMiniHeaderView miniPacks => Ready(ref _miniPacks, Bg.assets.templates.miniPacks);

    /// <summary>
    /// Returns a strip for a kind of goods: the one that already shows this kind, else a free one, else the first.
    /// </summary>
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
        // Goods that fly to the strip would otherwise pass behind it.
        view.Node.MoveToBack();
        view.InitView();
        return view;
    }
}
