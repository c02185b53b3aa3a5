using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>
/// Finds the places to which goods fly. When several places can take a kind of goods, the one that was shown last is chosen.
/// </summary>
public partial class GoodsController
{
    private const float PacksIconDelay = 2;

    private readonly Dictionary<GoodsType, List<IGoodsTarget>> goodsTargetsMap = [];
    private readonly Dictionary<string, List<IGoodsTarget>> goodsTargetsNamesMap = [];

    /// <summary>Whether goods can fly to the lobby's buttons: no popup is open, or one over which they may fly.</summary>
    public bool goodsShouldDeliverToLobby => Bg.C.popups.activePopup is null or PaymentSuccessfulPopup or PiggyPopup;

    public void RegisterAsGoodsTarget(IGoodsTarget target)
    {
        Register(goodsTargetsMap, target.goodsType, target);
        Register(goodsTargetsNamesMap, target.goodName, target);
    }

    public void UnregisterAsGoodsTarget(IGoodsTarget target)
    {
        if (Unregister(goodsTargetsMap, target.goodsType, target))
            Unregister(goodsTargetsNamesMap, target.goodName, target);
    }

    public IGoodsTarget? GetGoodsTarget(GoodsType goodsType) => Find(goodsTargetsMap, goodsType);

    public IGoodsTarget? GetGoodsTarget(string goodName) => Find(goodsTargetsNamesMap, goodName);

    /// <summary>
    /// The point to which packs fly. Where nothing on screen counts packs, a strip slides in for the given seconds.
    /// </summary>
    public SKPoint GetPacksIcon(bool isJoker, float slideDuration, bool addDelayBeforeShowingIcon)
    {
        if (isJoker && Bg.C.popups.activePopup?.Node.Find<AlbumJokerButtonView>() is { } jokers)
            return jokers.button.Node.WorldCenter;
        if (GetGoodsTarget(GoodsType.Pack) is { } target)
            return target.targetPosition;
        if (Bg.V.lobby?.GetFooterPacks() is not { } packs)
            return new SKPoint(Scene.Current.Size.Width / 2, Scene.Current.Size.Height);
        packs.SlideInAndOut(slideDuration, addDelayBeforeShowingIcon ? PacksIconDelay : 0);
        return packs.pos;
    }

    private static void Register<T>(Dictionary<T, List<IGoodsTarget>> map, T key, IGoodsTarget target)
        where T : notnull
    {
        if (!map.TryGetValue(key, out var targets))
            map[key] = targets = [];
        if (targets.Contains(target))
            Bg.ReportError($"goods target already in map. type: {key}");
        else
            targets.Add(target);
    }

    private static bool Unregister<T>(Dictionary<T, List<IGoodsTarget>> map, T key, IGoodsTarget target)
        where T : notnull
    {
        if (!map.TryGetValue(key, out var targets))
            Bg.ReportError($"Trying to unregister but key does not exist in map. type: {key}");
        else if (!targets.Remove(target))
            Bg.ReportError($"UnregisterAsGoodsTarget: no target in list. type: {key}");
        else
            return true;
        return false;
    }

    private static IGoodsTarget? Find<T>(Dictionary<T, List<IGoodsTarget>> map, T key)
        where T : notnull
    {
        var found = map.GetValueOrDefault(key)?.FindLast(target => target.isActive);
        if (found == null)
            Bg.Report($"GetGoodsTarget: No target found. type:{key}");
        return found;
    }
}
