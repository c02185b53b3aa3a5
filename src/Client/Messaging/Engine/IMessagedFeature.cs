namespace Kestrune.Client.Messaging;

/// <summary>The controller of a feature that messages can open.</summary>
public interface IMessagedFeature
{
    /// <summary>Opens the feature when the message service has decided so; by default, does nothing.</summary>
    IPromise OpenPopupByDecision() => Promise.Resolved();

    /// <summary>
    /// Opens the feature when the player has clicked a message's button; by default, in the same way as
    /// <see cref="OpenPopupByDecision"/>.
    /// </summary>
    IPromise OpenPopup() => OpenPopupByDecision();

    /// <summary>Shows how the feature works; by default, does nothing.</summary>
    IPromise OpenInfoPopup(bool showImmediate) => Promise.Resolved();
}

/// <summary>The popup of a feature that can show messages on top of itself.</summary>
public interface IOpenPopupInsideFeature
{
    bool ShouldOpenPopupInsideFeature(string templateId);
}

/// <summary>A popup that shows a message.</summary>
public interface IMessagePopup
{
    IMSInteractionZone iZone { get; }

    void Close();
}
