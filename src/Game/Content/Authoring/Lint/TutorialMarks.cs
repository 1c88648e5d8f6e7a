using System.Text.RegularExpressions;
using Studio.Engine;

namespace Studio.Game;

/// <summary>What tutorials can name on the screen, as the layouts have it.</summary>
internal sealed partial class TutorialMarks(AssetFolder assets)
{
    private readonly ILookup<string, string> _names = assets.Names("UI", ".xml")
        .SelectMany(layout => Attribute().Matches(File.ReadAllText(assets.Find(layout, ".xml")!)))
        .ToLookup(match => match.Groups[1].Value, match => match.Groups[2].Value);

    /// <summary>The lobby has a tab of that name.</summary>
    public bool HasTab(string name) => Attribute().Matches(File.ReadAllText(assets.Find("UI/Lobby/LobbyScreenView", ".xml")!))
        .Any(match => match.Groups[1].Value == "tabName" && match.Groups[2].Value == name);

    /// <summary>Tutorials can wait for a tap on that button.</summary>
    public bool HasButton(string id) => _names["eventButtonID"].Contains(id, StringComparer.OrdinalIgnoreCase);

    /// <summary>Tutorials can point at a part of that name; some parts get theirs from the content.</summary>
    public bool HasHighlight(string key) => _names["highlightKey"].Contains(key)
        || key == CollectionLevelCellView.MarkStart + 1
        || key.StartsWith(TilesTabSectionCellView.MarkStart, StringComparison.Ordinal);

    /// <summary>The game has a screen of that name.</summary>
    public bool HasScreen(string id) => File.ReadAllText(assets.Find("UI/SceneElements/MainScene/MainScene", ".xml")!).Contains($"id=\"{id}\"", StringComparison.OrdinalIgnoreCase);

    /// <summary>The game has a dialog of that class.</summary>
    public static bool HasDialog(string name) =>
        typeof(BaseDialog).Assembly.GetTypes().Any(type => type.IsSubclassOf(typeof(BaseDialog)) && type.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Home can have a card of that kind.</summary>
    public static bool HasCard(string name) => typeof(CarouselItemType).Assembly.GetTypes()
        .SelectMany(type => type.GetFields(System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.DeclaredOnly))
        .Any(field => field.FieldType == typeof(CarouselItemType) && ((CarouselItemType)field.GetValue(null)!).Name == name);

    [GeneratedRegex("""\b(highlightKey|eventButtonID|tabName)="([^"]+)""" + "\"")]
    private static partial Regex Attribute();
}
