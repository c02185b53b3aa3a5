namespace Kestrune.Client.Lobby;

/// <summary>The picture of a player. Until it is loaded, and for a player without one, the usual picture is shown.</summary>
public class AvatarView : BgViewBehaviour
{
    [FromView("profileImage")]
    private readonly Button _profileImage = null!;

    private IUserModel? _model;

    /// <summary>The picture for players without one of their own.</summary>
    public Sprite? defaultProfilePicture { get; set; }

    /// <summary>Whether pictures that can't be loaded are logged.</summary>
    public bool notifyOnImageError { get; set; }

    public Signal onProfileClick => _profileImage.OnClick;

    public Picture image => _profileImage.Node.Find<Picture>(includeInactive: true)!;

    public IUserModel? model => _model;

    public void SetModel(IUserModel? model)
    {
        if (model != null && model == _model)
            return;
        _model = model;
        if (isAddedToHierarchy)
            Setup();
    }

    /// <summary>Shows a user of whom only the ids are known.</summary>
    public void SetModel(string? fbId, string? avatarId) => SetModel(new AnonymusUserModel(fbId, avatarId));

    public void Setup()
    {
        RemoveListeners();
        if (_model == null)
        {
            SetProfilePicture(defaultProfilePicture);
            return;
        }
        listeners.Add<Sprite?>(_model, nameof(IUserModel.onProfilePictureUpdate), OnProfilePictureUpdate);
        SetProfilePicture(_model.profilePicture ?? defaultProfilePicture);
        if (_model.profilePicture == null)
            _model.DownloadImage().Catch(ReportMissingImage);
    }

    public void SetProfilePicture(Sprite? picture) => image.Sprite = picture;

    public void SetInteractable(bool value) => _profileImage.Node.Hittable = value;

    public void SetAlpha(float value) => image.Color = image.Color.SetAlpha(value);

    /// <summary>Makes the picture unclickable until <see cref="SetInteractable"/> allows it.</summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        SetInteractable(false);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Setup();
    }

    /// <summary>Shows a loaded picture, unless an older download has ended late and the model has another one.</summary>
    private void OnProfilePictureUpdate(Sprite? picture)
    {
        if (picture != null && picture == _model?.profilePicture)
            SetProfilePicture(picture);
    }

    private void ReportMissingImage(Exception error)
    {
        if (notifyOnImageError)
            Bg.ReportError($"{Node.Name} Couldnt download image:{error.Message}");
    }

    /// <summary>A user of whom only two ids are known, which is enough for a picture.</summary>
    public sealed class AnonymusUserModel(string? fbId, string? avatarId) : UserModelBase
    {
        public string? fbId { get; } = fbId;

        public string? avatarId { get; } = avatarId;

        public override string? GetFbId() => fbId;

        public override string? GetAvatarId() => avatarId;
    }
}
