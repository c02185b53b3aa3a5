using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The bar that fills when drawn numbers are already marked on a card. When it is full, it pays boosters or a crate, or marks a
/// random tile.
/// </summary>
public sealed class BingoBoosterProgressBarView : BingoLoungeModuleBase, IBoostProgressBar
{
    private const float FILL_DURATION = 0.5f;

    [FromView]
    private readonly Picture _targetBoosterIcon = null!,
        _nextBoosterIcon = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    private float _lastProgress;

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator Progress(bool passedThreshold, string? boosterKey, int quantity)
    {
        var progress = controller.duplicationBarProgression;
        if (passedThreshold)
            yield return Pay(boosterKey, quantity);
        else
            Anim.Play("filled_partial");
        // After it has paid, the bar goes on with the points that were left over.
        if (passedThreshold || progress != _lastProgress)
            services.PlaySound("bingo_duplication_fill");
        yield return Fill(progress);
    }

    protected override void OnSetModel() => OnPlanChanged();

    protected override void OnPlanChanged()
    {
        ShowBoosters();
        _lastProgress = controller.duplicationBarProgression;
        _progressBar.SetValue(_lastProgress);
    }

    private IEnumerator Pay(string? boosterKey, int quantity)
    {
        Anim.Play("filled_complete");
        services.PlaySound("bingo_duplication_fill");
        yield return Fill(1);
        if (boosterKey != null && controller.GetBoosterDelivery() is { } delivery)
            yield return delivery.DeliverBoosterFromUI(boosterKey, _targetBoosterIcon.Node.WorldCenter, quantity);
        ShowBoosters();
        _lastProgress = 0;
        _progressBar.SetValue(0);
    }

    private void ShowBoosters()
    {
        _targetBoosterIcon.Sprite = controller.GetCurrentBoosterSprite();
        _nextBoosterIcon.Sprite = controller.GetNextBoosterSprite();
    }

    private IEnumerator Fill(float value)
    {
        var from = _lastProgress;
        _lastProgress = value;
        yield return Node.Tween()
            .Number(from, value, FILL_DURATION, shown => _progressBar.SetValue((float)shown), Ease.OutQuad);
    }
}
