namespace Kestrune.Client.Messaging;

/// <summary>The controller of a feature that messages can open. Methods that it leaves out open nothing.</summary>
public interface IMessagedFeature
{
    /// <summary>Opens the feature when the message service wants it. Nothing opens without an active plan.</summary>
    IPromise OpenPopupByDecision() => Promise.Resolved();

    /// <summary>Opens the feature when the player has clicked a message's button.</summary>
    IPromise OpenPopup() => OpenPopupByDecision();

    IPromise OpenInfoPopup(bool showImmediate) => Promise.Resolved();
}

/// <summary>The popup of a feature that shows messages of some templates on top of itself.</summary>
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
