namespace Kestrune.Client.Features.Framework;

/// <summary>Boosters, which make games bring more of a feature for a while; none is owned.</summary>
public class BgBoosterController
{
    /// <summary>Boosters have begun or ended.</summary>
    public Signal onActiveIngameBoosterLobbyDataChanged { get; } = new();

    /// <summary>The running game has begun or ceased to count for more.</summary>
    public Signal onActiveInGameBoosterGameDataChanged { get; } = new();

    public bool IsFeatureInGameBoosterActiveInLobby(int featureType) => false;

    public bool IsFeatureInGameBoosterActiveInGame(int featureType) => false;

    public int FeatureInGameBoosterRemainingSeconds(int featureType) => 0;

    public float GetFeatureInGameBoosterFactorByLobbyData(int featureType) => 1;

    public float GetFeatureInGameBoosterFactorFromInGameData(int featureType) => 1;
}
