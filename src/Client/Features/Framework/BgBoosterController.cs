using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Knows the player's boosters. While a booster runs, games bring more for one feature. A booster that runs when a game begins
/// counts until that game ends.
/// </summary>
public class BgBoosterController : ICommandReceiver
{
    private const float DELAY_BEFORE_INVOKING_ACTION = 1;

    /// <summary>The factor of a feature that has no booster now.</summary>
    private const float None = -1;

    private readonly Dictionary<int, FeatureTimer> _timerMap = ServiceTypeHelper.AllPlanTypes.ToDictionary(
        type => type,
        _ => new FeatureTimer()
    );

    private Dictionary<int, InGameBoosterModel> _lobbyActiveModel = [];
    private InGameBoostersGameModel? _gameActiveModel;

    public BgBoosterController()
    {
        foreach (var (type, timer) in _timerMap)
            timer.onPlanTimerEnd.Add(() => OnBoosterEnded(type));
        Answer("FB", BoostersParser.ParseActiveInGameBoosterCommand, OnGetInGameBoostersLobbyMessageReceive);
        Answer("FC", BoostersParser.ParseActiveInGameBoosterStartGameCommand, OnGetInGameBoostersGameMessageReceive);
        Bg.M.player.onUserIdChange += _ => ResetUserData();
    }

    /// <summary>Raised when the running boosters may have changed.</summary>
    public Signal onActiveIngameBoosterLobbyDataChanged { get; } = new();

    /// <summary>Raised when the server has told which boosters count in the present game.</summary>
    public Signal onActiveInGameBoosterGameDataChanged { get; } = new();

    public IBaseFeature baseFeature { get; } = new BoosterBaseFeature();

    public bool IsFeatureInGameBoosterActiveInLobby(int featureType) =>
        _lobbyActiveModel.GetValueOrDefault(featureType)?.boosterExpirationDate > DateUtils.UnixTimestamp();

    /// <summary>Whether a booster makes the present game bring more for this feature.</summary>
    public bool IsFeatureInGameBoosterActiveInGame(int featureType) =>
        _gameActiveModel?.gameId == Bg.M.game.gameId && _gameActiveModel.boostersMap.ContainsKey(featureType);

    public int FeatureInGameBoosterRemainingSeconds(int featureType) =>
        _timerMap.GetValueOrDefault(featureType)?.remainingSeconds ?? 0;

    /// <summary>Finds the timer of the feature's booster. False for a feature that can't have one.</summary>
    public bool TryGetTimer(int featureType, [NotNullWhen(true)] out FeatureTimer? timer)
    {
        if (_timerMap.TryGetValue(featureType, out timer))
            return true;
        QuillmarLogger.Error($"{GetType().Name} {nameof(TryGetTimer)} no timer found for feature type:{featureType}");
        return false;
    }

    public float GetFeatureInGameBoosterFactorByLobbyData(int featureType) =>
        IsFeatureInGameBoosterActiveInLobby(featureType) ? _lobbyActiveModel[featureType].boostFactor : None;

    /// <summary>
    /// The factor of the feature's booster in the latest game with boosters; 1 when the feature had none in it.
    /// </summary>
    public float GetFeatureInGameBoosterFactorFromInGameData(int featureType) =>
        _gameActiveModel?.boostersMap.GetValueOrDefault(featureType, 1) ?? 1;

    public void OnErrorReceived(string code, string error) =>
        QuillmarLogger.Error($"Server error code:{code},reason:{error}");

    private void Answer<T>(string code, Func<MMessage, T> parse, Action<T> receive) =>
        Bg.C.commander.Answer(new QuillmarFeatureCommand<T>().Bind(this, code, parse, receive, hasStatus: true));

    private void OnGetInGameBoostersLobbyMessageReceive(Dictionary<int, InGameBoosterModel> boosters)
    {
        var began = boosters.Keys.Where(type => !IsFeatureInGameBoosterActiveInLobby(type)).ToArray();
        _lobbyActiveModel = boosters;
        foreach (var (type, timer) in _timerMap)
            timer.StartTimer(boosters.GetValueOrDefault(type)?.boosterExpirationDate ?? 0);
        onActiveIngameBoosterLobbyDataChanged.Raise();
        foreach (var type in began)
            AskTables(type);
    }

    private void OnGetInGameBoostersGameMessageReceive(InGameBoostersGameModel game)
    {
        _gameActiveModel = game;
        onActiveInGameBoosterGameDataChanged.Raise();
    }

    private void OnBoosterEnded(int featureType)
    {
        onActiveIngameBoosterLobbyDataChanged.Raise();
        Timer.Delay(DELAY_BEFORE_INVOKING_ACTION, () => AskTables(featureType));
    }

    /// <summary>
    /// Asks again what games at each table bring for a feature, since a booster changes it. Bingo has no such request.
    /// </summary>
    private static void AskTables(int featureType)
    {
        if (
            featureType != ServiceTypeHelper.PLAN_TYPE_BINGO_ID
            && Bg.C.GetFeatures().FirstOrDefault(feature => feature.featureType == featureType)
                is { isPlanActive: true } boosted
        )
            boosted.SendGetTableConfigCommand();
    }

    private void ResetUserData()
    {
        (_lobbyActiveModel, _gameActiveModel) = ([], null);
        foreach (var timer in _timerMap.Values)
            timer.RemoveTimer();
        onActiveIngameBoosterLobbyDataChanged.Raise();
    }
}
