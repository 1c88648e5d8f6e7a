using System.Text.RegularExpressions;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The names in the layouts that tutorials can refer to.</summary>
internal sealed partial class TutorialMarks(AssetFolder assets)
{
    private readonly ILookup<string, string> _names = assets.Names("UI", ".xml")
        .SelectMany(layout => Attribute().Matches(File.ReadAllText(assets.Find(layout, ".xml")!)))
        .ToLookup(match => match.Groups[1].Value, match => match.Groups[2].Value);

    /// <summary>Returns whether the home screen has a tab with this name.</summary>
    public bool HasTab(string name) => Attribute().Matches(File.ReadAllText(assets.Find("UI/Lobby/LobbyScreenView", ".xml")!))
        .Any(match => match.Groups[1].Value == "tabName" && match.Groups[2].Value == name);

    /// <summary>Returns whether there is a button with this id, whose tap tutorials can wait for.</summary>
    public bool HasButton(string id) => _names["eventButtonID"].Contains(id, StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Returns whether there is an element with this key that tutorials can highlight. Some elements get their keys from the content.
    /// </summary>
    public bool HasHighlight(string key) => _names["highlightKey"].Contains(key)
        || key == CollectionLevelCellView.MarkStart + 1
        || key.StartsWith(TilesTabSectionCellView.MarkStart, StringComparison.Ordinal);

    /// <summary>Returns whether there is a screen with this id.</summary>
    public bool HasScreen(string id) => File.ReadAllText(assets.Find("UI/SceneElements/MainScene/MainScene", ".xml")!).Contains($"id=\"{id}\"", StringComparison.OrdinalIgnoreCase);

    /// <summary>Returns whether there is a dialog with this class name.</summary>
    public static bool HasDialog(string name) =>
        typeof(BaseDialog).Assembly.GetTypes().Any(type => type.IsSubclassOf(typeof(BaseDialog)) && type.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Returns whether the home screen can have a card of this type.</summary>
    public static bool HasCard(string name) => typeof(CarouselItemType).Assembly.GetTypes()
        .SelectMany(type => type.GetFields(System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.DeclaredOnly))
        .Any(field => field.FieldType == typeof(CarouselItemType) && ((CarouselItemType)field.GetValue(null)!).Name == name);

    [GeneratedRegex("""\b(highlightKey|eventButtonID|tabName)="([^"]+)""" + "\"")]
    private static partial Regex Attribute();
}
