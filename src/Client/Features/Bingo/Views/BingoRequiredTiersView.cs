using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The row of stars for the cards that the plan asks for, one of them lit for each collected card.</summary>
public sealed class BingoRequiredTiersView : BingoLoungeModuleBase, ITierProgress
{
    private const float _moveDuration = 0.8f;

    [FromView]
    private readonly Template _template = null!,
        _flyingTemplate = null!;

    [FromView]
    private readonly Node _container = null!;

    private int _lastCurrent;

    private int Threshold => controller.totalTiersRequired;

    private int Current => Math.Min(controller.currentNumberOfTiers, Threshold);

    /// <summary>Lets a star fly from the collected card to the next free place.</summary>
    public IEnumerator Progress(SKPoint origin)
    {
        if (_lastCurrent < _container.Children.Count)
        {
            var star = _flyingTemplate.Create(_container.Children[_lastCurrent]);
            yield return star.Tween().MoveWorld(star.WorldPosition, _moveDuration, Ease.InOutCubic, origin);
            star.Destroy();
            services.PlaySound("bingo_minitier_complete");
        }
        yield return LightUp();
    }

    protected override void OnSetModel() => Build();

    protected override void OnPlanChanged()
    {
        if (_container.Children.Count != Threshold || Current < _lastCurrent)
            Build();
        else
            services.StartRoutine(LightUp());
    }

    private void Build()
    {
        RemoveAll(_container);
        for (var i = 0; i < Threshold; i++)
            Step(_template.Create(_container)).Play(i < Current ? "on" : "off");
        _lastCurrent = Current;
    }

    /// <summary>Lights the new stars one after the other.</summary>
    private IEnumerator LightUp()
    {
        while (_lastCurrent < Math.Min(Current, _container.Children.Count))
            yield return Step(_container.Children[_lastCurrent++]).PlaySingleState("turn_on");
    }

    private static Animator Step(Node step) => step.Get<Animator>()!;
}
