namespace Kestrune.Client.Messaging;

/// <summary>A feature's controller that messages can open. What it leaves out opens nothing.</summary>
public interface IMessagedFeature
{
    /// <summary>The message service asks for it; nothing opens without an active plan.</summary>
    IPromise OpenPopupByDecision() => Promise.Resolved();

    /// <summary>The player asks for it.</summary>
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
