namespace Kestrune.Client.Features.Race;

/// <summary>The plan of a race: its looks and dates, and whether it can be joined, runs or is over.</summary>
public sealed class RacePlanModel : FeaturePlan<RaceProgressModel>
{
    /// <summary>The player hasn't joined the race.</summary>
    public const string RACE_STATUS_PENDING_OR_NOT_REGISTERED = "P";
    public const string RACE_STATUS_IN_PROGRESS = "I";

    /// <summary>The race is over, and the player has yet to see the result and collect any prize.</summary>
    public const string RACE_STATUS_COMPLETED = "C";

    /// <summary>The player has seen the result and collected any prize, and there is no other race yet.</summary>
    public const string RACE_STATUS_AWARDED = "A";

    public string raceStatus { get; set; } = "";

    /// <summary>Whether only winners of another race can take part. Such a race may have other looks.</summary>
    public bool isWinnersRace { get; set; }

    /// <summary>When the next race can be joined, in Unix seconds; 0 while the player needn't wait for one.</summary>
    public long nextRaceStartDate { get; set; }

    /// <summary>Until when the race can be joined, in Unix seconds; 0 for no limit.</summary>
    public long lastEntryDate { get; set; }

    public long raceEndDate
    {
        get => dates.endDate;
        set => dates = dates with { endDate = value };
    }
}

/// <summary>The state of a race: the racers, and how far each of them is.</summary>
public sealed class RaceProgressModel
{
    /// <summary>The type of race in which coins are collected. In all others, games bring items.</summary>
    public const int RACE_EVENT_ID_EARN_COINS = 6;
    public const int RACE_EVENT_ID_WIN_GAMES = 7;

    public string raceStatus { get; set; } = "";

    public int raceEventId { get; set; }

    public long raceEndDate { get; set; }

    /// <summary>The racers in the order of their lanes, the player first.</summary>
    public List<RacerData> racersData { get; set; } = [];

    /// <summary>How many items bring a racer from the start to the finish.</summary>
    public int thresholdItems { get; set; }

    public int winScore { get; set; }

    public int loseScore { get; set; }
}

/// <summary>A racer: the name and picture, how far the boat has come, and the prize for its place.</summary>
public sealed class RacerData
{
    public string name { get; set; } = "";

    public string facebookId { get; set; } = "";

    public string avatarId { get; set; } = "";

    public int balance { get; set; }

    /// <summary>The racer's items when the player last saw the boat, which sails on from there.</summary>
    public int previousBalance { get; set; }

    /// <summary>The racer's place, from 1.</summary>
    public int position { get; set; }

    /// <summary>The prize for the racer's place; null for none.</summary>
    public QuillmarGoodsList? goods { get; set; }
}

/// <summary>The server's answer when the player has collected the prize of a race.</summary>
public sealed record RaceCollectionModel(long coinBalance, QuillmarGoodsList? goods);
