namespace Kestrune.Client.Features.Leagues;

/// <summary>What the parts of the lounge tell each other, and what they show.</summary>
public abstract partial class BaseLeaguesController
{
    /// <summary>The lounge stands: lists are filled now. Once for each time that it opens.</summary>
    public Signal onCanvasInParentFound { get; } = new();

    public Signal onMyLeagueTabSelected { get; } = new();

    public Signal onSeasonTabSelected { get; } = new();

    /// <summary>A league's name in the player's language.</summary>
    public abstract string GetLeagueName(int rank);

    public abstract void GetCurrentPlayerImage(Action<Sprite?> onLoaded);

    /// <summary>A competitor's picture, with none when there is none.</summary>
    public abstract void GetOpponentImage(string fbId, string avatarId, Action<Sprite?> onLoaded);

    /// <summary>Explains the leagues to whoever is new in them.</summary>
    public void OnCanvasInParentFound()
    {
        onCanvasInParentFound.Raise();
        if (!needToShowFtue)
            return;
        baseFeature.SaveFtuePlanID(SAVE_KEY_MAIN_FTUE, activePlan!.planId);
        OpenInfo();
    }
}
