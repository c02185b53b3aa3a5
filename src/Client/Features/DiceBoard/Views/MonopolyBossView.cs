using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The boss of the tier, with a bar of health that falls after each hit.</summary>
public sealed class MonopolyBossView : LoungeModule<BaseMonopolyController>, IBossAnimator
{
    private const float _barFillDuration = 1;
    private const float _waitBeforeUpdateBarAfterHpBarAnim = 0.5f;
    private const float _changeToCenterCameraDuration = 0.2f;

    [FromView]
    private readonly Node _characterContainer = null!;

    [FromView]
    private readonly Animator _healthBar = null!;

    [FromView]
    private readonly SpriteProgressBar _bar = null!;

    [FromView]
    private readonly Label _healthText = null!;

    private Template? _shown;
    private Animator? _boss;
    private int _previousHealth;

    public IEnumerator OnBossTakenDamage() => Hit("attack");

    public IEnumerator OnBossDeath() => Hit("dead");

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, () => UpdateView(isNew: true));
        Listen(controller.onTurnStart, Stir);
        UpdateView(isNew: false);
    }

    private void UpdateView(bool isNew)
    {
        var template = controller.bossRemainingHealth > 0 ? controller.GetBossTemplate() : null;
        if (template != _shown)
            Enter(template, isNew);
        ShowHealth(isAnimated: false);
    }

    private void Enter(Template? template, bool isNew)
    {
        _characterContainer.DestroyChildren();
        _shown = template;
        _boss = template?.Create(_characterContainer).Get<Animator>();
        if (_boss?.Node.Get<FeatureAnimationTools>() is { } tools)
        {
            tools.SetBaseFeature(services);
            tools._events.Add(() => services.StartRoutine(OnHit()));
        }
        if (isNew)
            _boss?.Play("appear");
    }

    /// <summary>Lets the boss react when a turn begins, unless he is beaten. Mostly he stays calm.</summary>
    private void Stir()
    {
        if (_shown != null)
            _boss?.Play("listen");
    }

    private IEnumerator Hit(string state)
    {
        var camera = controller.GetCameraView();
        if (camera != null)
            services.StartRoutine(camera.ChangeToCenterCamera(_changeToCenterCameraDuration, Ease.InOutSine));
        if (_boss != null)
            yield return _boss.PlaySingleState(state);
        // The next boss may have the same view, and would then not appear.
        if (state == "dead")
            _shown = null;
        camera?.ReturnToApporiateNormalCamera();
    }

    private IEnumerator OnHit()
    {
        _healthBar.Play("hit");
        yield return Wait.Seconds(_waitBeforeUpdateBarAfterHpBarAnim);
        ShowHealth(isAnimated: true);
    }

    private void ShowHealth(bool isAnimated)
    {
        var (health, most) = (controller.bossRemainingHealth, controller.bossMaxHealth);
        var share = most > 0 ? (float)health / most : 0;
        if (isAnimated)
        {
            services.CountNumbers(
                _healthText,
                _previousHealth,
                health,
                _barFillDuration,
                "",
                $"/{Currency.Short(most)}"
            );
            _bar.SetValueAnimated(share, _barFillDuration);
        }
        else
        {
            _healthText.Text = $"{Currency.Short(health)}/{Currency.Short(most)}";
            _bar.SetValue(share);
        }
        _previousHealth = health;
    }
}
