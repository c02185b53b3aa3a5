namespace Kestrune.Client.Features.Race;

/// <summary>A race: one that can be joined, one that runs, or one whose prize waits.</summary>
public sealed class RacePlanModel : FeaturePlan<RaceProgressModel>
{
    /// <summary>It can be joined.</summary>
    public const string RACE_STATUS_PENDING_OR_NOT_REGISTERED = "P";
    public const string RACE_STATUS_IN_PROGRESS = "I";

    /// <summary>It is over, and its prize waits.</summary>
    public const string RACE_STATUS_COMPLETED = "C";

    /// <summary>The prize was collected, and there is no other race yet.</summary>
    public const string RACE_STATUS_AWARDED = "A";

    public string raceStatus { get; set; } = "";

    /// <summary>Only for those who came first in another race; it may look different.</summary>
    public bool isWinnersRace { get; set; }

    /// <summary>When the next race can be joined; 0 when that isn't said.</summary>
    public long nextRaceStartDate { get; set; }

    /// <summary>The last moment to join; 0 for none.</summary>
    public long lastEntryDate { get; set; }

    public long raceEndDate
    {
        get => dates.endDate;
        set => dates = dates with { endDate = value };
    }
}

/// <summary>Who races, and how far everybody is.</summary>
public sealed class RaceProgressModel
{
    /// <summary>Coins are collected; in any other race, items for games.</summary>
    public const int RACE_EVENT_ID_EARN_COINS = 6;
    public const int RACE_EVENT_ID_WIN_GAMES = 7;

    public string raceStatus { get; set; } = "";

    public int raceEventId { get; set; }

    public long raceEndDate { get; set; }

    /// <summary>In the order of the lanes; the player is the first.</summary>
    public List<RacerData> racersData { get; set; } = [];

    /// <summary>Items from start to finish.</summary>
    public int thresholdItems { get; set; }

    public int winScore { get; set; }

    public int loseScore { get; set; }
}

public sealed class RacerData
{
    public string name { get; set; } = "";

    public string facebookId { get; set; } = "";

    public string avatarId { get; set; } = "";

    public int balance { get; set; }

    /// <summary>What the player last saw; the boat sails from there.</summary>
    public int previousBalance { get; set; }

    /// <summary>1 for the first one.</summary>
    public int position { get; set; }

    /// <summary>What his place brings; none when that is nothing.</summary>
    public QuillmarGoodsList? goods { get; set; }
}

/// <summary>A prize that was paid.</summary>
public sealed record RaceCollectionModel(long coinBalance, QuillmarGoodsList? goods);
