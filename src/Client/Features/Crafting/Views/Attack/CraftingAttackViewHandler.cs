/*
 * Runs the display of an attack from the first target to the prize. OnAttackStarted fills the
 * target list and the attacker panel, and may run again when the player picks another target.
 * SetAttackedBuildingIndex stores the building, which OnAttackEnded's routine then uses for the
 * rocket's flight, the impact and the prize, in that order. TurnOnLoungeObjects hides the attack's
 * views and forgets the target.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Shows an attack: whose village it is, how a building is hit, and the prize.</summary>
public sealed class CraftingAttackViewHandler : LoungeModule<BaseCraftingController>, IAttackViewHandler
{
    private const float FlightTime = 0.8f;
    private const float ImpactTime = 1.1f;

    /// <summary>How far the village shakes in an attack.</summary>
    private const float attackScreenShakeForce = 7;
    private const float attackScreenShakeTime = 0.45f;

    /// <summary>The height above a building's foot at which the rocket hits.</summary>
    private const float Height = 60;

    /// <summary>The angle at which the rocket in its picture points up to the right, in degrees.</summary>
    private const float Tilt = 45;

    [FromView]
    private readonly CraftingAttackerView _attackerView = null!;

    [FromView]
    private readonly CraftingAttackFriendList _friendList = null!;

    [FromView]
    private readonly CraftingAttackPrizeView _prizeView = null!;

    [FromView]
    private readonly Node _rocket = null!,
        _launch = null!;

    [FromView]
    private readonly Animator _impact = null!;

    /// <summary>
    /// Keeps its value until the next choice, so it must be set before OnAttackEnded starts the
    /// routine that reads it.
    /// </summary>
    private int _attackBuildingIndex;

    public Signal OnAttack { get; } = new();

    public void SetAttackedBuildingIndex(int index)
    {
        _attackBuildingIndex = index;
        services.PlaySound("Crafting_slots_attack_choose_target");
    }

    public void OnAttackStarted(CraftingAttackedUserModel target)
    {
        _friendList.SetTarget(target);
        _attackerView.Show(target.AttackedUserModel, controller.lastMultiplierUsed);
        // Raised last, so that listeners find the target and its panel already set.
        OnAttack.Raise();
    }

    public void OnAttackEnded(CraftingAttackModel result, Func<IEnumerator> afterAttack)
    {
        // With the list closed and both buttons disabled, the player can't switch targets while
        // the result plays.
        _friendList.HideView();
        _attackerView.SetInteractable(false);
        services.StartRoutine(ShowResult(result, afterAttack));
    }

    public void TurnOnLoungeObjects()
    {
        _attackerView.Hide();
        _friendList.Forget();
        _prizeView.HideView();
        _rocket.Active = false;
    }

    public (bool IsFriend, bool IsRevenge) IsCurrentUserFriendOrRevenge() => _friendList.IsFriendOrRevenge();

    public bool IsCurrentUserRevenge() => _friendList.IsCurrentUserRevenege;

    protected override void OnModel()
    {
        _rocket.Active = false;
        _attackerView.FriendsButton.OnClick.Add(() => _friendList.ShowView(isRevenge: false));
        _attackerView.RevengeButton.OnClick.Add(() => _friendList.ShowView(isRevenge: true));
        Listen(controller.onTierLoaded, _friendList.HideView);
    }

    private IEnumerator ShowResult(CraftingAttackModel result, Func<IEnumerator> afterAttack)
    {
        // An index without a building container gives null: the flight is skipped, but the hit and
        // the prize still follow, so the attack can finish.
        if (controller.GetBuildingContainers().ElementAtOrDefault(_attackBuildingIndex) is { } place)
            yield return Fly(place.ToWorld.MapPoint(new SKPoint(place.Width / 2, place.Height / 2 - Height)));
        Hit(result.wasShielded);
        yield return Wait.Seconds(ImpactTime);
        // The routine ends here; afterAttack starts only when the player takes the prize.
        _prizeView.Show(
            result,
            _friendList.current?.AttackedUserModel.userName ?? "",
            () => services.StartRoutine(afterAttack())
        );
    }

    private IEnumerator Fly(SKPoint target)
    {
        var start = _launch.WorldCenter;
        var way = target - start;
        _rocket.Active = true;
        // Y grows downwards, so a flight up to the right, such as (100, -100), gives -45 + 45 = 0
        // degrees and leaves the picture unturned, while a flight straight to the right turns it
        // by 45.
        _rocket.Rotation = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI + Tilt;
        services.PlaySound("Crafting_navigation_spaceship");
        yield return _rocket.Tween().MoveWorld(target, FlightTime, Ease.InQuad, from: start);
        _rocket.Active = false;
        // Hit plays the impact without placing it, so it has to be moved here first.
        _impact.Node.WorldPosition = target;
    }

    private void Hit(bool wasShielded)
    {
        _impact.Play(wasShielded ? "blocked" : "hit");
        if (controller.GetCameraView() is { } camera)
            services.StartRoutine(camera.DoShake(attackScreenShakeForce, attackScreenShakeTime));
        if (wasShielded)
        {
            // A blocked attack returns here, before the building's level is lowered.
            controller.GetBuildingGroup()?.PlayBuildingShielded(_attackBuildingIndex);
            return;
        }
        // The level drops by one but stops at 0: 3 becomes 2, and 0 stays 0.
        if (controller.GetBuildingModel(_attackBuildingIndex) is { } building)
            building.currentLevel = Math.Max(0, building.currentLevel - 1);
        controller.GetBuildingGroup()?.DowngradeBuilding(_attackBuildingIndex, anim: true);
    }
}
