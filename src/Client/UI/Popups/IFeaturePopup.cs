namespace Kestrune.Client.UI;

/// <summary>The main popup of a feature: the music stops while it is shown.</summary>
public interface IFeaturePopup;

/// <summary>A popup for which the music stays as it is, whatever else the popup is.</summary>
public interface IKeepBackgroundMusicPopup;
