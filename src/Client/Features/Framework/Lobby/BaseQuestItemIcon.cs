namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The picture of what games bring for a feature, with the looks of the present plan. Without a name, the feature is found by
/// the name of a node above.
/// </summary>
public class BaseQuestItemIcon(string? name) : BgViewBehaviour
{
    private FeatureControllerBase? _feature;

    public BaseQuestItemIcon()
        : this(null) { }

    protected override void OnAdded()
    {
        base.OnAdded();
        _feature = name == null ? FindAbove() : Bg.C.GetFeature(name);
        if (_feature == null)
            return;
        listeners.Add(_feature.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        if (_feature!.isPlanActive)
            _feature.LoadIcon(icon =>
            {
                // The view may have closed while the icon was downloaded.
                if (!IsDestroyed)
                    Node.Get<Picture>()!.Sprite = icon;
            });
    }

    private FeatureControllerBase? FindAbove()
    {
        for (var node = Node.Parent; node != null; node = node.Parent)
            if (Bg.C.GetFeatures().FirstOrDefault(feature => feature.name == node.Name) is { } found)
                return found;
        return null;
    }
}
