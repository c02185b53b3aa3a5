namespace Kestrune.Client.Features.Album;

/// <summary>The packs that games at a table can bring, the best ones when there are many, and what is special about them.</summary>
public sealed class TablePacksView : BaseQuestTableView
{
    private const int FirstJoker = 10;
    private const int Most = 3;

    [FromView]
    private readonly Node _packs = null!;

    [FromView]
    private readonly Template _pack = null!;

    [FromView]
    private readonly Picture _special = null!;

    [FromView]
    private readonly Panel _background = null!;

    /// <summary>Of jokers there is always one to be seen, too.</summary>
    public static IReadOnlyList<int> ChoosePacks(AlbumTableConfigData config) =>
        [
            .. config
                .jokersMaxRarity.Select(rarity => rarity + FirstJoker)
                .Concat(config.maxRarity)
                .Order()
                .TakeLast(config.isJokerRush ? Most + 1 : Most),
        ];

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.album.onTableConfigsChanged, OnModelChanged);
        listeners.Add(Bg.C.album.onPlanChanged, OnModelChanged);
    }

    protected override bool Show(TableModel table)
    {
        if (Bg.C.album.ResolveTableCollectibles(table) is not { hasPacks: true } config)
            return false;
        _packs.DestroyChildren();
        foreach (var code in ChoosePacks(config))
            _pack.Create(_packs).Find<Picture>()!.Sprite = Bg.assets.content.Sprite($"pack-{code}");
        var state = config.GetCollectiblesState();
        var isSpecial = state != AlbumTableConfigDataExtensions.State.None;
        _special.Node.Active = _background.Node.Active = isSpecial;
        if (!isSpecial)
            return true;
        _special.Sprite = Bg.assets.content.Sprite($"album-special_{(int)state}");
        _background.Painter = Bg.assets.content.Value<Painter>($"album-special_{(int)state}");
        return true;
    }
}
