namespace Kestrune.Client.UI;

/// <summary>
/// The main popup of a feature. The lobby's music stops while it is shown, unless it also is an <see
/// cref="IKeepBackgroundMusicPopup"/>.
/// </summary>
public interface IFeaturePopup;

/// <summary>A popup that doesn't change the music, even if it is the main one of a feature.</summary>
public interface IKeepBackgroundMusicPopup;
