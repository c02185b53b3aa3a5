using System.Collections;

namespace Kestrune.Client.Features.Race;

/// <summary>Shows below the empty boats that opponents are looked for.</summary>
public sealed class RaceEvolutionSearchingForOpponentsView
    : LoungeModule<BaseRaceEvolutionController>,
        ISearchingForOpponentsView
{
    /// <summary>The least seconds for which the search is shown.</summary>
    private const float _minWaitTime = 3;
    private const float _maxWaitTime = 5;

    [FromView]
    private readonly Node _container = null!;

    public IEnumerator SearchForOpponents()
    {
        _container.Active = true;
        _container.Tween().Scale(1, 0.26, Ease.OutBack, from: 0.7);
        yield return Wait.Seconds(_minWaitTime + (_maxWaitTime - _minWaitTime) * Random.Shared.NextSingle());
    }

    /// <summary>Hides the view when the lounge is free again: opponents are found, or the request has failed.</summary>
    protected override void OnModel() =>
        Listen(controller.onInteractableChange, isFree => _container.Active &= !isFree);
}
