using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The album: games bring packs, packs hold cards, full sets bring prizes, and duplicate cards fill a gift box.
/// </summary>
public sealed partial class AlbumDesk(FeatureHost host, AlbumPlan plan, Random chance)
    : PlanDesk<AlbumProgress>(host, "album", plan.Days)
{
    private readonly AlbumRules _rules = new(plan, chance);

    public AlbumDesk(FeatureHost host)
        : this(host, AlbumPlan.Load(), host.Chance) { }

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "A1", DescribeAlbums);
        Answer(commands, "A2", SendAlbum);
        Answer(commands, "AR", DescribeInventory);
        Answer(commands, "AS", OpenPack);
        Answer(commands, "AT", CollectSet);
        Answer(commands, "AU", CollectAlbum);
        Answer(commands, "A5", OpenGift);
        AnswerTables(commands, "A6", DescribeTables);
        Answer(commands, "A7", DescribeOthers);
        Answer(commands, "A8", TakeOther);
        Answer(commands, "A9", UseJoker);
        Answer(commands, "DE", DescribeStickers);
        Answer(commands, "DF", CollectSticker);
        Answer(commands, "DG", CollectAllStickers);
    }

    /// <summary>Gives the player the day's pack. A day doesn't always begin with a login, since the game can be left open.</summary>
    protected override void Prepare(Belongings goods, AlbumProgress progress)
    {
        if (!progress.HasDaily)
            goods.Give(plan.Daily);
        progress.HasDaily = true;
    }

    /// <summary>Describes all albums of the player, who also gets what a season begins with.</summary>
    private object[] DescribeAlbums(Belongings goods, AlbumProgress progress)
    {
        Welcome(goods, progress, plan.Welcome);
        if (progress.Level == 0)
            progress.Level = goods.Level;
        return [new CompositeParam { Params = [.. Keepsakes(progress).Append(progress).Select(Describe)] }];
    }

    protected override void FollowClock(AlbumProgress progress)
    {
        progress.GiftRestsUntil = EndWithin(progress.GiftRestsUntil, TimeSpan.FromHours(plan.Gift.RestHours));
        if (progress.BoostedSince - Now is var back && back > TimeSpan.Zero)
            (progress.BoostedSince, progress.BoostedUntil) = (Now, progress.BoostedUntil - back);
    }

    protected override void OnNewDay(AlbumProgress progress) => (progress.PacksToday, progress.HasDaily) = (0, false);
}
