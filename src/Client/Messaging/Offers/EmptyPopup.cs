/*
 * Makes a popup from its template and takes in a node that was built elsewhere.
 */
namespace Kestrune.Client.Messaging;

/// <summary>An empty popup, which can be filled with any view.</summary>
public sealed class EmptyPopup : BgPopupBase
{
    [FromView]
    private readonly Node _container = null!;

    public Node container => _container;

    public static IPromise<EmptyPopup> CreateAsync() =>
        BgViewFactory.CreateAsync<EmptyPopup>(Bg.assets.templates.emptyPopup, (Action<EmptyPopup>?)null, true);

    public void SetContent(Node content)
    {
        content.MoveTo(_container);
        // The node may bring scale and position from its former place, so both are reset.
        content.Scale = new(1, 1);
        content.Position = default;
    }
}
