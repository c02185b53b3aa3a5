namespace Kestrune.Client.Lobby;

/// <summary>Announces a feature that a new level opened, and leads there.</summary>
public abstract class NewContent : BgPopupBase
{
    [FromView]
    private readonly Button _actionButton = null!;

    [FromView]
    private readonly TextField _txt1 = null!;

    [FromView]
    private readonly TextField _txt2 = null!;

    private bool _userClickedPlay;

    protected NewContent()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>Begins the keys of the two texts.</summary>
    protected abstract string textKey { get; }

    /// <param name="unlockedContentType">One of those that have a page of their own.</param>
    public static IPromise<NewContent> CreateAsync(string unlockedContentType, Node? parent = null) =>
        BgViewFactory.CreateAsync<NewContent>(
            ResolveNewContentPrefab(unlockedContentType)
                ?? throw new ArgumentException($"There is no page for {unlockedContentType}"),
            page => page.LoadDynamicAssets(),
            showPreloader: parent != null
        );

    public static SceneObjectRef? ResolveNewContentPrefab(string unlockedContentType) =>
        unlockedContentType switch
        {
            "AL" => Bg.assets.templates.newContent_Album,
            "DQ" => Bg.assets.templates.newContent_Dice,
            _ => null,
        };

    public override void OnCloseClick()
    {
        _userClickedPlay = false;
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        Close();
    }

    /// <summary>What the page shows and has to be fetched.</summary>
    protected virtual IPromise LoadDynamicAssets() => Promise.Resolved();

    /// <summary>It comes with a sound of its own.</summary>
    protected override void PlaySound() { }

    protected override void OnAdded()
    {
        base.OnAdded();
        _userClickedPlay = false;
        Bg.C.sound.PlaySfx("NEW_CONTENT");
        listeners.Add(_actionButton.OnClick, OnPlayClick);
        _txt1.SetTextMapping($"{textKey} 1");
        _txt2.SetTextMapping($"{textKey} 2");
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        if (_userClickedPlay && Bg.V.lobby.IsDisplayed())
            OpenNewContent();
        else
            UpdateNewContentModels();
    }

    /// <summary>The player stays where he is: the lobby learns of the feature.</summary>
    protected virtual void UpdateNewContentModels() { }

    protected abstract void OpenNewContent();

    private void OnPlayClick()
    {
        _userClickedPlay = true;
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        Close();
    }
}
