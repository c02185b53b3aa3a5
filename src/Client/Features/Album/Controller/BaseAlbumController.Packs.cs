using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>What makes a pack better than others.</summary>
public enum ePackModifier
{
    None = 0,
    CardBoom = 1,
    RarityMania = 2,
    AceBoost = 3,
}

/// <summary>The packs that the player has, and how they are opened.</summary>
public abstract partial class BaseAlbumController
{
    public Signal onPacksInventoryChanged { get; } = new();

    public Signal onPackOpenStart { get; } = new();

    /// <summary>Raised while the cards of an opened pack fly to their sets or into the gift box.</summary>
    public Signal onPackOpenEnd { get; } = new();

    public int packsTypeCount => featureModel.inventory?.packs.Count ?? 0;

    public int totalPacks => featureModel.packsAmount;

    public int totalPacksWithJokers => totalPacks + jokerPacksAmount;

    public override int indicatorCount => totalPacksWithJokers;

    /// <summary>What made the last opened pack better than others.</summary>
    public ePackModifier openPackModifier =>
        featureModel.openPack?.packDataModel switch
        {
            { isAceBoost: true } => ePackModifier.AceBoost,
            { bonusRarity: > 0 } => ePackModifier.RarityMania,
            { bonusCards: > 0 } => ePackModifier.CardBoom,
            _ => ePackModifier.None,
        };

    private bool isPackOpening => GetSubView<IAlbumMainViewPacksInventoryView>()?.isOpening == true;

    public void OnGetAlbumInventoryMessageReceived(AlbumInventoryModel inventory)
    {
        if (viewedAlbum == null)
        {
            LogError("UpdateAlbumInventoryModel missing album model cant update inventory");
            return;
        }
        featureModel.inventory = inventory;
        UpdatePacksAmounts(notify: true);
        UpdateJokerTimers();
    }

    public AlbumPackInventoryModel? GetPack(int index) => featureModel.inventory?.packs.ElementAtOrDefault(index);

    public int GetPacksAmount(int index) => GetPack(index)?.packsAmount ?? 0;

    /// <summary>How many packs of a kind also hold bingo balls.</summary>
    public int GetBingoPacksAmount(int index) => GetPack(index)?.bingoPacksAmount ?? 0;

    public AlbumPackInventoryModel? GetPackByRarity(int rarity) =>
        featureModel.inventory?.packs.Find(pack => pack.maxRarity == rarity);

    /// <summary>Asks the server to open a pack of the kind with this index, unless the lounge is busy.</summary>
    public void OpenPack(int packIndex)
    {
        if (isInteractable && GetPack(packIndex) is { } pack)
            Hold("a pack", comms.SendOpenPackCommand(pack.maxRarity));
    }

    public void OnOpenPackMessageReceived(AlbumOpenPackModel pack)
    {
        UpdateOpenPackModel(pack);
        baseFeature.StartRoutine(OpenPackRoutine(pack));
    }

    /// <summary>Called by the view while the cards of an opened pack fly to their sets or into the gift box.</summary>
    public void OnOpenPackDeliverNearlyEnded() => onPackOpenEnd.Raise();

    public void UpdateAlbumInventoryFromServer() => comms.SendGetAlbumInventoryDataCommand();

    /// <summary>Adds the packs that a game has brought.</summary>
    public void TryUpdatePacksEndGame(List<AlbumAwardPackModel> packs)
    {
        // Otherwise a new joker would count as a pack, and couldn't be used.
        if (packs.Exists(pack => pack.isJoker))
            UpdateAlbumInventoryFromServer();
        else
            AddPacks(packs.Count);
    }

    /// <summary>
    /// Called when the player has received goods: updates the number of packs if there are packs among the goods.
    /// </summary>
    public void TryUpdateGoodsPacks(QuillmarGoodsList goods)
    {
        var packs = goods.GetGoodsOfType<GoodCollectiblePack>();
        if (packs.Count == 0)
            return;
        if (featureModel.inventory == null)
        {
            LogError("TryUpdateGoodsPacks no inventory model");
            return;
        }
        if (!isLoungeOpen)
            AddPacks((int)packs.Where(pack => !pack.IsJoker).Sum(pack => pack.Quantity));
        // Packs would count twice if the server has told their number while they were still flying.
        UpdateAlbumInventoryFromServer();
    }

    /// <summary>Gives the player the bingo balls out of an opened pack.</summary>
    protected abstract void TryAddBingoCoinsFromOpenedPack(AlbumPackDataModel pack);

    private void AddPacks(int amount)
    {
        if (amount == 0)
            return;
        featureModel.packsAmount += amount;
        onPacksInventoryChanged.Raise();
    }

    private void UpdatePacksAmounts(bool notify)
    {
        if (featureModel.inventory is not { } inventory)
            return;
        featureModel.packsAmount = inventory.packs.Sum(pack => pack.packsAmount);
        featureModel.jokersAmount = jokerPacksAmount;
        if (notify)
            onPacksInventoryChanged.Raise();
    }

    private void UpdateOpenPackModel(AlbumOpenPackModel pack)
    {
        featureModel.openPack = pack;
        if (viewedAlbum == null)
            return;
        viewedAlbum.openGiftBalance = pack.openGiftBalance;
        if (featureModel.previewAlbums.Find(album => album.id == viewedAlbum.id) is { } preview)
            preview.cardProgression = pack.cardProgression;
        UpdateStates(pack.setStates, pack.albumState);
        UpdateNewlyObtainedCards(pack);
        UpdateTotalCardsInAlbumModel();
        UpdatePacks(pack.packDataModel);
        TryAddBingoCoinsFromOpenedPack(pack.packDataModel);
    }

    /// <summary>Takes the opened pack off the player's packs.</summary>
    private void UpdatePacks(AlbumPackDataModel opened)
    {
        if (GetPackByRarity(opened.maxRarity) is not { packsAmount: > 0 } kind)
            return;
        kind.packsAmount--;
        kind.bingoPacksAmount = Math.Max(0, kind.bingoPacksAmount - 1);
        UpdatePacksAmounts(notify: false);
    }

    private void UpdateNewlyObtainedCards(AlbumOpenPackModel pack)
    {
        var usual = pack.obtainedCards.Count - pack.packDataModel.bonusCards;
        foreach (var (index, drawn) in pack.obtainedCards.Index())
        {
            drawn.isCardBoom = index >= usual;
            if (GetCard(drawn.cardId) is not { } card)
                continue;
            card.isNew |= card.counter == 0 && IsSetParticipating(GetSetBySetId(card.setId));
            card.counter++;
        }
    }

    private IEnumerator OpenPackRoutine(AlbumOpenPackModel pack)
    {
        using var show = Hold("an open pack");
        onPackOpenStart.Raise();
        if (GetSubView<IAlbumMainViewPacksInventoryView>() is { } view)
            yield return view.PlayOpenPackCoro(pack);
        TryShowCollectionView();
        if (totalPacks == 0)
            ChangeView(eViewState.album);
        show.Dispose();
        onPacksInventoryChanged.Raise();
    }
}
