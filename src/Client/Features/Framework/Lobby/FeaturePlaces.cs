using System.Xml.Linq;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The places where features show something. A view writes <c>&lt;features show="gamePanel" /&gt;</c>, and gets a child for each
/// feature that is on show: the view of that name in the feature's folder, else the usual one in <c>views/features</c>.
/// </summary>
internal static class FeaturePlaces
{
    public static Action<Node> Read(IReadOnlyList<XElement> elements, Package package)
    {
        var shown = elements.Select(element => (string?)element.Attribute("show")).OfType<string>().ToArray();
        return node =>
        {
            foreach (var view in shown)
            foreach (var feature in Bg.C?.GetFeatures().Where(feature => feature.isOnShow) ?? [])
                Find(package, feature.name, view).Create(node, feature.name);
        };
    }

    public static Template Find(Package package, string feature, string view) =>
        package.Template($"{feature}/{view}") ?? package.Template($"features/{view}")!;
}
