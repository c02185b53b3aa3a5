namespace Kestrune.Embedding;

/// <summary>A set of views that a host provides for one or all features.</summary>
public abstract class QuillmarContentContainerBase;

/// <summary>The views that all features in a host share.</summary>
/// <param name="goodView">Shows a good, such as coins.</param>
/// <param name="avatarView">Shows the player's face.</param>
/// <param name="popupWrapper">The frame around the content of popups.</param>
/// <param name="overlayWrapper">The frame around content that covers the whole screen.</param>
public class SharedContentContainer(
    Template goodView,
    Template avatarView,
    Template popupWrapper,
    Template overlayWrapper
) : QuillmarContentContainerBase
{
    public Template GoodView => goodView;

    public Template AvatarView => avatarView;

    /// <summary>A new frame for a popup's content, hidden until it is shown.</summary>
    /// <exception cref="InvalidCastException">The view has no component that is an <see cref="IQuillmarPopupRef"/>.</exception>
    public IQuillmarPopupRef PopupWrapper => Wrap(popupWrapper);

    /// <summary>A new frame for content that covers the whole screen, hidden until it is shown.</summary>
    public IQuillmarPopupRef OverlayWrapper => Wrap(overlayWrapper);

    private static IQuillmarPopupRef Wrap(Template template)
    {
        var view = template.Create(Scene.Current.Root);
        view.Active = false;
        if (view.Find<IQuillmarPopupRef>(includeInactive: true) is { } wrapper)
            return wrapper;
        view.Destroy();
        throw new InvalidCastException(
            $"The view '{template.Name}' wraps popups, so it needs a component that is an {nameof(IQuillmarPopupRef)}."
        );
    }
}

/// <summary>The views that a host provides for one feature.</summary>
/// <param name="popup">Shows the feature's lounge.</param>
/// <param name="infoPopup">Explains the feature.</param>
public abstract class LoungeContentContainer(Template popup, Template infoPopup) : QuillmarContentContainerBase
{
    public Template Popup => popup;

    public Template InfoPopup => infoPopup;
}

/// <summary>The views that a host provides for the bingo.</summary>
public sealed class BingoContentContainer(Template bingoPopupBase, Template bingoInfoBasePopup)
    : LoungeContentContainer(bingoPopupBase, bingoInfoBasePopup);

/// <summary>The views that a host provides for the dice board.</summary>
/// <param name="avatarView">Shows the player's face on the board; null uses the view that all features share.</param>
public sealed class MonopolyContentContainer(
    Template monopolyPopupBase,
    Template monopolyInfoBasePopup,
    Template? avatarView = null
) : LoungeContentContainer(monopolyPopupBase, monopolyInfoBasePopup)
{
    public Template? AvatarView => avatarView;
}

/// <summary>The views that a host provides for the picker.</summary>
public sealed class PickerContentContainer(Template pickerPopupBase, Template pickerInfoBasePopup)
    : LoungeContentContainer(pickerPopupBase, pickerInfoBasePopup);

/// <summary>The views that a host provides for the race.</summary>
public sealed class RaceContentContainer(Template racePopupBase, Template raceInfoBasePopup)
    : LoungeContentContainer(racePopupBase, raceInfoBasePopup);
