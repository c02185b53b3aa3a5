namespace Kestrune.Client.Features.Crafting;

/// <summary>The list from which the player can choose another player to attack.</summary>
public sealed class CraftingAttackFriendList : LoungeModule<BaseCraftingController>, IOverVillage
{
    [FromView]
    private readonly Node _container = null!,
        _content = null!;

    [FromView]
    private readonly Label _title = null!,
        _emptyListText = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    [FromView]
    private readonly ScrollView _users = null!;

    [FromView]
    private readonly Template _row = null!;

    private List<UserModel> _friends = [];
    private List<UserModel> _revenge = [];

    /// <summary>The player whom the server has chosen as the first target; null when nobody is attacked.</summary>
    private UserModel? _random;

    public bool isOn => _container.Active;

    public CraftingAttackedUserModel? current { get; private set; }

    /// <summary>Whether the attacked player was on the list for revenge when chosen as the target.</summary>
    public bool IsCurrentUserRevenege { get; private set; }

    public void SetTarget(CraftingAttackedUserModel target)
    {
        _random ??= target.AttackedUserModel;
        current = target;
        // The new list may also contain a target that the server has chosen.
        IsCurrentUserRevenege = _revenge.Exists(target.AttackedUserModel.IsSame);
        (_friends, _revenge) = (target.fbFriendsUserList, target.revengeUserList);
    }

    /// <summary>Called when the attack is over: closes the list and forgets the target.</summary>
    public void Forget()
    {
        HideView();
        (_random, current, IsCurrentUserRevenege, _revenge) = (null, null, false, []);
    }

    public (bool IsFriend, bool IsRevenge) IsFriendOrRevenge() =>
        current?.AttackedUserModel is { } user ? (_friends.Exists(user.IsSame), _revenge.Exists(user.IsSame)) : default;

    public void ShowView(bool isRevenge)
    {
        List<UserModel> users = [.. isRevenge ? _revenge : _friends];
        var canReturn = isRevenge && _random != null && !_random.IsSame(current?.AttackedUserModel);
        if (canReturn)
        {
            users.RemoveAll(_random!.IsSame);
            users.Insert(0, _random);
        }
        _container.Active = true;
        _users.Offset = 0;
        services.LocaliseText(_title, isRevenge ? "crafting friendlist revenge" : "crafting friendlist friends");
        services.LocaliseText(
            _emptyListText,
            !isRevenge ? "crafting friend list empty"
                : controller.GetNewsFeedModels() is { Count: > 0 } ? "crafting revenge list done"
                : "crafting revenge list empty"
        );
        _emptyListText.Node.Active = users.Count == 0;
        _content.DestroyChildren();
        foreach (var user in users)
            _row.Create<CraftingFriendListItem>(_content)
                .Show(
                    user,
                    canReturn && user == _random ? "crafting friendlist random"
                        : isRevenge ? "crafting friendlist revenge"
                        : "crafting friendlist attack",
                    canAttack: user.isAttackable || user == _random,
                    services,
                    () => Choose(user)
                );
    }

    public void HideView() => _container.Active = false;

    protected override void OnModel()
    {
        HideView();
        _closeBtn.OnClick.Add(HideView);
    }

    /// <summary>Asks the server to aim the attack at a player from the list, unless that player already is the target.</summary>
    private void Choose(UserModel user)
    {
        HideView();
        if (!user.IsSame(current?.AttackedUserModel))
            controller.CollectAttackedUserWithIDCommand(
                user.externalUserId != 0 ? user.externalUserId : user.internalUserId
            );
    }
}

/// <summary>A player in the list of targets.</summary>
public sealed class CraftingFriendListItem : Component
{
    [FromView]
    private readonly CraftingUserAvatar _userAvatar = null!;

    [FromView]
    private readonly Label _userName = null!;

    [FromView]
    private readonly Button _attackButton = null!;

    public void Show(UserModel user, string buttonKey, bool canAttack, IBaseFeature services, Action onChosen)
    {
        _userAvatar.SetUser(user, _userName);
        services.LocaliseText(_attackButton.Node.Find<Label>()!, buttonKey);
        _attackButton.Interactable = canAttack;
        _attackButton.OnClick.Add(onChosen);
    }
}
