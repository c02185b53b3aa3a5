namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The list of what other players have done to the village. It opens by itself when the player comes to the village and there is
/// something new.
/// </summary>
public sealed class CraftingNewsView : LoungeModule<BaseCraftingController>, ICraftingNewsFeed, IOverVillage
{
    private const string LOCAL_LAST_TIMESTAMP = "crafting_event_timestamp";

    [FromView]
    private readonly Node _container = null!,
        _content = null!,
        _answer = null!;

    [FromView]
    private readonly ScrollView _scroll = null!;

    [FromView]
    private readonly Node _emptyListText = null!;

    [FromView]
    private readonly Button _closeButton = null!;

    [FromView]
    private readonly Template _row = null!;

    public bool isOn => _container.Active;

    private long Newest => controller.GetNewsFeedModels()?.FirstOrDefault()?.timeStamp ?? 0;

    public void ShowView()
    {
        _container.Active = true;
        _scroll.Offset = 0;
        Node.Get<Animator>()!.Play("enter");
    }

    public void HideView() => _container.Active = false;

    public void SetNews()
    {
        var news = controller.GetNewsFeedModels() ?? [];
        _content.DestroyChildren();
        _emptyListText.Active = news.Count == 0;
        _answer.Active = news.Count > 0;
        foreach (var entry in news)
            _row.Create<CraftingNewsContent>(_content).Show(entry, services);
        if (news.Count > 0)
            services.SaveLongValue(LOCAL_LAST_TIMESTAMP, Newest);
    }

    protected override void OnModel()
    {
        HideView();
        _closeButton.OnClick.Add(HideView);
        Listen(controller.onTierLoaded, TryOpenNewsFeed);
        TryOpenNewsFeed();
    }

    /// <summary>Fills the list of news, and opens it in the player's own village if there is something new.</summary>
    private void TryOpenNewsFeed()
    {
        // After a clock was ahead, the newest entry may have an earlier time than the one that was seen last.
        var hasUnseen = Newest != 0 && Newest != services.LoadLongValue(LOCAL_LAST_TIMESTAMP);
        SetNews();
        if (controller.outOfVillage)
            HideView();
        else if (hasUnseen)
            controller.OpenNews();
    }
}

/// <summary>An entry of the news: what another player has done to the village.</summary>
public sealed class CraftingNewsContent : Component
{
    [FromView]
    private readonly CraftingUserAvatar _userAvatar = null!;

    [FromView]
    private readonly Label _title = null!,
        _description = null!,
        _timeStampText = null!;

    [FromView]
    private readonly Node _attackImage = null!,
        _raidImage = null!,
        _shieldImage = null!;

    public void Show(NewsFeedModel news, IBaseFeature services)
    {
        _userAvatar.SetUser(news.user);
        _title.SetName(news.user.userName);
        _attackImage.Active = news is { isAttack: true, wasShielded: false };
        _shieldImage.Active = news is { isAttack: true, wasShielded: true };
        _raidImage.Active = !news.isAttack;
        if (news.isAttack)
            services.LocaliseText(
                _description,
                news.wasShielded ? "crafting newsfeed blocked desc" : "crafting newsfeed attack desc"
            );
        else
            services.LocaliseText(_description, "crafting newsfeed raid desc", Currency.Long(news.raidTokens));
        var elapsed = TimeSpan.FromSeconds(Math.Max(0, DateUtils.UnixTimestamp() - news.timeStamp / 1000));
        if (elapsed.TotalMinutes < 1)
            services.LocaliseText(_timeStampText, "crafting newsfeed now");
        else
            services.LocaliseText(_timeStampText, "crafting newsfeed ago", DateUtils.ToElepasedTime(elapsed));
    }
}
