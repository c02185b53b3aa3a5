namespace Kestrune.Client.Economy;

/// <summary>
/// Counts what the plans of side features still had for the player when they ended, and shows it as soon as the player is in the
/// lobby. One popup tells of all plans that have ended meanwhile.
/// </summary>
public partial class BonusController
{
    /// <summary>
    /// The property with the plans of which the player hasn't been told. They are kept on the device, since the player may end the
    /// program before coming into the lobby.
    /// </summary>
    private const string EndedPlans = "endedPlans";

    /// <summary>The seconds in which plans that end together are gathered.</summary>
    private const float Gathering = 1;

    /// <summary>The code before what is kept of each plan, so that it can be read like a message.</summary>
    private const string Code = "B2";

    private static List<string> KeptPlans => Bg.M.localData.LoadForPlayer<List<string>>(EndedPlans) ?? [];

    /// <summary>Called when the server has paid what an ended plan still had for the player.</summary>
    /// <param name="feature">The name of the feature, with which its texts begin.</param>
    /// <param name="isCounted">Whether the player's amounts already include the goods.</param>
    public void OnPlanPaid(string feature, CompositeParam goods, bool isCounted)
    {
        if (!isCounted)
            Count(QuillmarGoodsParamsParser.ParseGoodsList(goods));
        Bg.M.localData.SaveForPlayer<List<string>>(EndedPlans, [.. KeptPlans, $"{Code}{{{feature},{goods}}}"]);
        if (Bg.V.lobby is { isDisplayed: true })
            TellOfEndedPlans(Bg.V.GetLobbyQueue());
    }

    /// <summary>Tells the player in the lobby of the plans that have ended, if there are any.</summary>
    public void TellOfEndedPlans(BgCommandQueue queue)
    {
        if (KeptPlans.Count == 0)
            return;
        queue.AddCommand(nameof(EndedPlansPopup), () => Promise.Delay(Gathering).Then(Tell));
        queue.AddCommand($"{nameof(EndedPlansPopup)}_Break", BgCommandQueue.WaitForPopup);
    }

    /// <summary>Returns the plans of which the player hasn't been told, the earliest first.</summary>
    internal static List<(string Feature, QuillmarGoodsList Goods)> ReadEndedPlans() =>
        KeptPlans.ConvertAll(new StringDecoder().Decode).ConvertAll(plan => (plan.GetString(0), plan.GetGoods(1)));

    /// <summary>Forgets the earliest plans, since the player has been told of them.</summary>
    internal static void ForgetEndedPlans(int count) =>
        Bg.M.localData.SaveForPlayer<List<string>>(EndedPlans, [.. KeptPlans.Skip(count)]);

    private static void Tell()
    {
        // A game may have begun meanwhile.
        if (KeptPlans.Count == 0 || Bg.M.lobby.gameInProcces)
            return;
        // The new popup also tells what the player hasn't seen of the last one.
        Bg.C.popups.ClearUntold<EndedPlansPopup>();
        Bg.C.popups.DisplayPopup(EndedPlansPopup.Create(), PopupDisplayMode.AddLast);
    }

    private static void Count(QuillmarGoodsList goods)
    {
        // New dice and boards are shown after the popup. The album may already have asked for its packs.
        Bg.C.goods.UpdateGoods(new(goods.Goods.Where(good => good is not (GoodDice or GoodBoard))), GoodsType.Pack);
        if (goods.GetGood<GoodCollectiblePack>() != null)
            Bg.C.album.UpdateAlbumInventoryFromServer();
    }
}
