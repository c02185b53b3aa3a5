namespace Kestrune.Client.Features.Race;

/// <summary>The state of the race and its racers, for views. The racers are counted from 0, the player first.</summary>
public abstract partial class BaseRaceEvolutionController
{
    /// <summary>The last seconds of a race, in which it no longer counts as active.</summary>
    private const int Margin = 2;

    public string raceStatus =>
        activePlan is { raceStatus: { Length: > 0 } status }
            ? status
            : RacePlanModel.RACE_STATUS_PENDING_OR_NOT_REGISTERED;

    public bool isAssignedToRace => raceStatus != RacePlanModel.RACE_STATUS_PENDING_OR_NOT_REGISTERED;

    /// <summary>Whether the player takes part in the race, until the result is seen and any prize collected.</summary>
    public bool isInRace => raceStatus is RacePlanModel.RACE_STATUS_IN_PROGRESS or RacePlanModel.RACE_STATUS_COMPLETED;

    public bool isRaceActive =>
        raceStatus == RacePlanModel.RACE_STATUS_IN_PROGRESS
        && DateUtils.UnixTimestamp() < activePlan!.raceEndDate - Margin;

    public bool IsNotPassedEntryDateOrInRace =>
        isAssignedToRace || activePlan is not { lastEntryDate: > 0 and var last } || DateUtils.UnixTimestamp() < last;

    public bool isFeatureButtonActive =>
        activePlan is { raceStatus: not ("" or RacePlanModel.RACE_STATUS_AWARDED) } && IsNotPassedEntryDateOrInRace;

    public bool isWinnerRace => activePlan?.isWinnersRace == true;

    public bool isEarnCoinsRace => raceType == RaceProgressModel.RACE_EVENT_ID_EARN_COINS;

    public int raceType => progress?.raceEventId ?? 0;

    public int raceThreshold => progress?.thresholdItems ?? 0;

    public int winScore => progress?.winScore ?? 0;

    public int loseScore => progress?.loseScore ?? 0;

    public int racersAmount => progress?.racersData.Count ?? 0;

    public bool anyRacerNeedsMoving => progress?.racersData.Exists(IsBehind) == true;

    public string GetRacerName(int index) => TryGetRacer(index)?.name ?? "";

    public int GetRacerPosition(int index) => TryGetRacer(index)?.position ?? 0;

    /// <summary>The items that the racer has collected, at most as many as lead to the finish.</summary>
    public int GetRacerBalance(int index) => Math.Min(TryGetRacer(index)?.balance ?? 0, raceThreshold);

    public int GetRacerPreviousBalance(int index) => Math.Min(TryGetRacer(index)?.previousBalance ?? 0, raceThreshold);

    /// <summary>How far the racer is, from 0 at the start to 1 at the finish.</summary>
    public float GetRacerProgression(int index) => ShareOf(GetRacerBalance(index));

    public float GetRacerPreviousProgression(int index) => ShareOf(GetRacerPreviousBalance(index));

    public bool RacerMovedFromLastView(int index) => TryGetRacer(index) is { } racer && IsBehind(racer);

    public QuillmarGoodsList? RacerGoods(int index) => TryGetRacer(index)?.goods;

    public RacerData? TryGetRacer(int index)
    {
        var racer = progress?.racersData.ElementAtOrDefault(index);
        if (racer == null)
            QuillmarLogger.Error(
                $"{GetType().Name} TryGetRacer index:{index} out of bounds,racer data count is {racersAmount}"
            );
        return racer;
    }

    /// <summary>The picture of what is collected in the race.</summary>
    public Sprite? itemSprite => isEarnCoinsRace ? Bg.assets.content.Sprite("coin") : skin?.sprites["icon"];

    public string itemTag => isEarnCoinsRace ? RichTextExtensions.GetSpriteAssetString("coin") : iconTag;

    /// <summary>The medal for a place; null for places that have none.</summary>
    public Sprite? GetFinalMedal(int position) => skin?.sprites.GetValueOrDefault($"medal_{position}");

    /// <summary>The medal that a racer's lane shows for a place; a small one, if the skin has one.</summary>
    public Sprite? GetRaceMedal(int position) =>
        skin?.sprites.GetValueOrDefault($"medal_small_{position}") ?? GetFinalMedal(position);

    /// <summary>Whether the player's place in the race has a prize.</summary>
    private bool hasWon => RacerGoods(USER_INDEX) != null;

    private static bool IsBehind(RacerData racer) => racer.balance != racer.previousBalance;

    private float ShareOf(int balance) => raceThreshold == 0 ? 0 : Math.Clamp((float)balance / raceThreshold, 0, 1);
}
