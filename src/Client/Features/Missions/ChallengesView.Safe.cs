namespace Kestrune.Client.Features.Missions;

/// <summary>The fuse that burns as challenges are collected, and the safe that opens at its end.</summary>
public sealed partial class ChallengesView
{
    private const string Fuse = "CHALLENGES_FUSE";
    private const string Explosion = "CHALLENGES_SAFE_EXPLOSION";

    /// <summary>The part of the fuse, from 0 to 1, that is left when the last challenge is collected.</summary>
    private const float _progressEnd = 0.16f;

    /// <summary>The distance that the spark has moved when the last challenge is collected.</summary>
    private const float _progressEndSpark = 820;

    [FromView]
    private readonly Node _progressBar = null!,
        _progressSpark = null!,
        _completed = null!,
        _coinIcon = null!;

    [FromView]
    private readonly GoodsGroupBase _goodsGroupView = null!;

    [FromView]
    private readonly TextField _collectTitle = null!,
        _collectBonusTitle = null!;

    [FromView]
    private readonly Button _collectButton = null!;

    private float _fuseLength;
    private float _burnt;
    private int _burns;
    private bool _isBurning;

    /// <summary>Called when the server has paid the mission's prize: lets it fly out of the safe.</summary>
    public void AwardBonus(QuillmarGoodsList goods)
    {
        Timer.Dispose(ref _countdown);
        Bg.C.goods.DeliverCoins(goods.GetGoodsCoinsValue(), _coinIcon.WorldCenter, null, updateModel: true);
        _goodsGroupView.DeliverGoods(() => Bg.C.missions.SendGetMissionDataCommand());
    }

    protected override void Init()
    {
        base.Init();
        _fuseLength = _progressBar.Width;
    }

    private void ResetFuse()
    {
        StopFuse();
        _burnt = 0;
        _progressSpark.Position = default;
        _progressBar.Width = _fuseLength;
        _progressSpark.Active = false;
    }

    private void StopFuse()
    {
        _burns++;
        _isBurning = false;
        _progressSpark.Tween().Kill();
        _progressBar.Tween().Kill();
        _progressSpark.Get<Animator>()!.Play("rest");
        Bg.C.sound.StopFXSound(Fuse);
    }

    /// <summary>Lets the fuse burn on at a pace of one challenge a second.</summary>
    /// <param name="to">The part of the challenges that is collected, from 0 to 1.</param>
    private void Burn(float to)
    {
        // The server may send the same progress again while the fuse burns, which would then stop halfway.
        if (_isBurning && to == _burnt)
            return;
        if (to < _burnt)
            ResetFuse();
        StopFuse();
        _progressSpark.Active = true;
        if (to == _burnt)
        {
            OnBurnt(to);
            return;
        }
        var burn = _burns;
        var seconds = (to - _burnt) * _mission!.challenges.Count;
        (_burnt, _isBurning) = (to, true);
        Bg.C.sound.PlaySfx(Fuse);
        _progressSpark.Get<Animator>()!.Play("burn");
        _progressSpark.Tween().MoveX(to * _progressEndSpark, seconds);
        _progressBar
            .Tween()
            .Width(_fuseLength * (_progressEnd + (1 - to) * (1 - _progressEnd)), seconds)
            .OnDone(() =>
            {
                if (burn != _burns)
                    return;
                StopFuse();
                OnBurnt(to);
            });
    }

    private void OnBurnt(float part)
    {
        if (part >= 1 && _state == ChallengesPopup.State.Completed)
            ShowCompleted(isNew: true);
    }

    private void ShowCompleted(bool isNew)
    {
        Bg.M.lobby.missionCompletedAnimationPlayed = true;
        _progressSpark.Active = false;
        _progressBar.Width = 0;
        _safe.Active = false;
        _completed.Active = true;
        _completed.Get<Animator>()!.Play(isNew ? "burst" : "open");
        if (isNew)
            Bg.C.sound.PlaySfx(Explosion);
        _collectButton.Interactable = true;
        _collectTitle.SetTextMapping("challenges collect title txt");
        _collectBonusTitle.SetTextMapping("challenges collect bonus txt");
        _goodsGroupView.Init(_mission!.goods);
    }

    private void Collect()
    {
        _collectButton.Interactable = false;
        Bg.C.missions.SendCollectMissionGoodsCommand(_mission!.id);
    }
}
