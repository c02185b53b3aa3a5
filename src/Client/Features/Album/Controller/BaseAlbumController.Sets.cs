namespace Kestrune.Client.Features.Album;

/// <summary>The sets and cards of the album that is shown.</summary>
public abstract partial class BaseAlbumController
{
    private const int DATA_ACE_RARITY = 6;

    /// <summary>The rarity from which cards have the look of an ace.</summary>
    public int aceRarity => DATA_ACE_RARITY;

    public bool isCurrentSetComplete => IsSetCompleteOrAwarded(currentSet);

    public long currentSetCoinsPrize => CoinsOf(currentSet?.goods);

    public AlbumSetModel? GetSetBySetId(int setId) =>
        viewedAlbum?.setIdMap.GetValueOrDefault(setId)
        ?? Missing<AlbumSetModel>(nameof(GetSetBySetId), $"called with invalid set id:{setId}");

    /// <summary>The name of the sound with which a set's page opens; empty for an unknown set.</summary>
    public string GetOpenSetSoundString(int setId) =>
        GetSetBySetId(setId) is { } set ? $"open_set_{set.assetIndex}" : "";

    public int GetSetId(int setIndex) => viewedAlbum?.sets.ElementAtOrDefault(setIndex)?.id ?? INVALID_RESULT;

    public int GetSetIndex(int setId) => viewedAlbum?.sets.FindIndex(set => set.id == setId) ?? INVALID_RESULT;

    public bool SetHasNewCard(int setId) => GetSetBySetId(setId)?.cards.Exists(card => card.isNew) == true;

    /// <summary>How many cards belong to a set.</summary>
    public int SetCardsThreshold(int setId) => GetSetBySetId(setId)?.cards.Count ?? 0;

    /// <summary>How many cards of a set are still missing.</summary>
    public int SetUnearnedCardsAmount(int setId) => GetUnearnedCards(GetSetBySetId(setId)).Count;

    public static int SetObtainedCardsBalance(AlbumSetModel? set) => set?.cards.Count(card => card.counter > 0) ?? 0;

    public static bool IsSetCompleteOrAwarded(AlbumSetModel? set) => AlbumStates.IsFull(set?.state);

    public static bool IsSetParticipating(AlbumSetModel? set) =>
        set != null && set.state != AlbumStates.NotParticipating;

    public static List<AlbumCardModel> GetUnearnedCards(AlbumSetModel? set) =>
        set?.cards.FindAll(card => card.counter == 0) ?? [];

    public int GetParticipatingSetsCount() => viewedAlbum?.sets.Count(IsSetParticipating) ?? INVALID_RESULT;

    /// <summary>Whether each set of the album is full or doesn't take part in it; false without an album.</summary>
    public static bool AllSetsAreNotInProgress(AlbumProgressModel? album) =>
        album?.sets.TrueForAll(set => set.state != AlbumStates.InProgress) == true;

    public AlbumCardModel? GetCard(int cardId) =>
        viewedAlbum?.cardIdMap.GetValueOrDefault(cardId)
        ?? Missing<AlbumCardModel>(nameof(GetCard), $"failed to find card with id:{cardId}");

    public AlbumSetModel? GetSetByCardId(int cardId) => GetCard(cardId) is { } card ? GetSetBySetId(card.setId) : null;

    public bool CardIsNewAndInParticipatingSet(AlbumCardDrawingModel card) =>
        card.isNew && IsSetParticipating(GetSetBySetId(card.setId));

    /// <summary>Stores the new states of sets and of the album. A set with the new state "N" keeps its old one.</summary>
    private void UpdateStates(List<AlbumSetStateModel> sets, string albumState)
    {
        if (viewedAlbum == null)
            return;
        foreach (var (id, state) in sets)
            if (state != AlbumStates.NotParticipating && viewedAlbum.setIdMap.TryGetValue(id, out var set))
                set.state = state;
        viewedAlbum.state = albumState;
    }
}
