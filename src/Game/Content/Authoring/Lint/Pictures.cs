using System.Text.RegularExpressions;

namespace Studio.Game;

/// <summary>Checks that all referenced pictures and layouts exist.</summary>
public sealed partial class Pictures : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        from named in FindFiles(record)
        where named.File.Length > 0
        let mistake = Layout().IsMatch(named.Field) ? (HasLayout(named.File) ? null : $"The assets have no layout {named.File}")
            : HasPicture(named.Field, named.File) ? null : $"The assets have no picture {named.File}"
        where mistake is not null
        select content.Problem(item.Template.EntityTemplateId, nameof(Pictures), mistake, record.Path.Concat(named.Path));

    /// <summary>Finds all fields that refer to files, either as asset references or as plain strings.</summary>
    private static IEnumerable<(string Field, string File, object[] Path)> FindFiles(AuthoredObject record)
    {
        if (record.Type == AssetRef.Descriptor && record.Path.OfType<string>().Last() is var name && (Picture().IsMatch(name) || Layout().IsMatch(name)))
        {
            yield return (name, record.Data.SafeGetString("path"), ["path"]);
        }

        foreach (var (field, value) in record.Data)
        {
            if (value is string file && (Picture().IsMatch(field) || Layout().IsMatch(field)))
            {
                yield return (field, file, [field]);
            }
            else if (field == "sprites" && value is Dictionary<string, object?> sprites)
            {
                foreach (var (part, picture) in sprites)
                {
                    yield return (field, picture as string ?? "", [field, part]);
                }
            }
        }
    }

    /// <summary>Icons can also be layouts. The pictures of bots are in a separate folder.</summary>
    private static bool HasPicture(string field, string name)
    {
        var assets = GameApp.Current.Assets;
        return assets.Find(field == "bot_icon" ? "avatars/" + name : name, ".webp", ".png", ".jpg") is not null
            || assets.Find("UI/" + name, ".xml") is not null
            || (name.StartsWith("UI/", StringComparison.Ordinal) && HasLayout(name));
    }

    [GeneratedRegex("icon|image|^bkg$|^sprites$|^display_asset$")]
    private static partial Regex Picture();

    /// <summary>Matches fields that refer to layouts. Those of shops, offers and prizes are checked by other rules.</summary>
    [GeneratedRegex("^(layout|end_match_item|tile_prefab|task_prefab|prefab|asset_path|dialog_asset|custom_asset|tab_asset|starting_dialog|reminder_dialog|achievement_list_item|carousel_list_item)$")]
    private static partial Regex Layout();
}
