namespace Kestrune.Client.Lobby;

/// <summary>Announces a feature that a new level opened, and leads there.</summary>
public abstract class NewContent : NewContentBase
{
    [FromView]
    private readonly TextField _txt1 = null!;

    [FromView]
    private readonly TextField _txt2 = null!;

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
            NewContentKind.Album => Bg.assets.templates.newContent_Album,
            NewContentKind.DiceQuest => Bg.assets.templates.newContent_Dice,
            _ => null,
        };

    /// <summary>What the page shows and has to be fetched.</summary>
    protected virtual IPromise LoadDynamicAssets() => Promise.Resolved();

    protected override void OnAdded()
    {
        base.OnAdded();
        _txt1.SetTextMapping($"{textKey} 1");
        _txt2.SetTextMapping($"{textKey} 2");
    }
}
