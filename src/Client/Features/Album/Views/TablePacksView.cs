using State = Kestrune.Client.Features.Album.AlbumTableConfigDataExtensions.State;

namespace Kestrune.Client.Features.Album;

/// <summary>
/// Shows the best packs that games at a table can bring, and what is special about the packs there at the moment.
/// </summary>
public sealed class TablePacksView : CashInfoCompetitorQuestTableView
{
    private const int FirstJoker = 10;
    private const int Most = 3;

    /// <summary>The factor by which packs are enlarged when nothing special is shown beside them.</summary>
    private const float PACK_NO_EVENT_SCALE = 1.2f;

    [FromView]
    private readonly Node _packs = null!;

    [FromView]
    private readonly Template _pack = null!;

    [FromView]
    private readonly Picture _special = null!;

    [FromView]
    private readonly Panel _background = null!;

    /// <summary>
    /// The numbers of the pictures for the best packs that games at a table can bring. Jokers count as the best.
    /// </summary>
    public static IReadOnlyList<int> ChoosePacks(AlbumTableConfigData config) =>
        [
            .. config
                .jokersMaxRarity.Select(rarity => rarity + FirstJoker)
                .Concat(config.maxRarity)
                .Order()
                .TakeLast(config.isJokerRush ? Most + 1 : Most),
        ];

    protected override BaseTableConfigData? tableConfig =>
        tableModel != null && Bg.C.album.ResolveTableCollectibles(tableModel) is { hasPacks: true } config
            ? config
            : null;

    protected override bool isPlanActiveAndNotNull => Bg.C.album.isPlanActive;

    protected override int featureType => FeatureControllerBase.noFeatureType;

    protected override void SubscribeToEvents()
    {
        listeners.Add(Bg.C.album.onTableConfigsChanged, OnModelChanged);
        listeners.Add(Bg.C.album.onPlanChanged, OnModelChanged);
    }

    protected override void OnSuccess(BaseTableConfigData config)
    {
        ShowPacks((AlbumTableConfigData)config);
        base.OnSuccess(config);
    }

    private void ShowPacks(AlbumTableConfigData config)
    {
        var state = config.GetCollectiblesState();
        var isSpecial = state != State.None;
        // The old packs leave at the end of the frame, and would until then take the room of what is beside them.
        foreach (var old in _packs.Children)
            old.Active = false;
        _packs.DestroyChildren();
        foreach (var code in ChoosePacks(config))
        {
            var pack = _pack.Create(_packs);
            pack.Find<Picture>()!.Sprite = Bg.assets.content.Sprite($"pack-{code}");
            if (isSpecial)
                continue;
            pack.Width *= PACK_NO_EVENT_SCALE;
            pack.Children[0].SetScale(PACK_NO_EVENT_SCALE);
        }
        _special.Node.Active = _background.Node.Active = isSpecial;
        if (!isSpecial)
            return;
        _special.Sprite = Bg.assets.content.Sprite($"album-special_{(int)state}");
        _background.Painter = Bg.assets.content.Value<Painter>($"album-special_{(int)state}");
    }
}
