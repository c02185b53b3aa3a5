namespace Kestrune.Client.Lobby;

/// <summary>A popup that announces a feature which a new level has opened, and leads there.</summary>
public abstract class NewContent : NewContentBase
{
    [FromView]
    private readonly TextField _txt1 = null!;

    [FromView]
    private readonly TextField _txt2 = null!;

    /// <summary>The beginning of the keys of the popup's two texts.</summary>
    protected abstract string textKey { get; }

    /// <param name="unlockedContentType">The kind of the new content: the sticker album or the dice quests.</param>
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
            NewContentKind.Album => Bg.assets.templates.newContent_Album,
            NewContentKind.DiceQuest => Bg.assets.templates.newContent_Dice,
            _ => null,
        };

    /// <summary>Loads the pictures that only this page needs.</summary>
    protected virtual IPromise LoadDynamicAssets() => Promise.Resolved();

    protected override void OnAdded()
    {
        base.OnAdded();
        _txt1.SetTextMapping($"{textKey} 1");
        _txt2.SetTextMapping($"{textKey} 2");
    }
}
