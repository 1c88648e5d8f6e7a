namespace Studio.Game;

/// <summary>An icon or image is a picture of the assets, or a layout that draws one.</summary>
public sealed class Pictures : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        var assets = GameApp.Current.Assets;
        return
            from item in content.Objects
            from record in item.Objects
            where record.Type == AssetRef.Descriptor && record.Path.OfType<string>().Last() is var field && (field.Contains("icon") || field.Contains("image"))
            let path = record.Data.SafeGetString("path")
            where path.Length > 0 && assets.Find(path, ".webp", ".png", ".jpg") is null && (assets.Find(path, ".xml") ?? assets.Find("UI/" + path, ".xml")) is null
            select content.Problem(item.Template.EntityTemplateId, nameof(Pictures), $"The assets have no picture {path}", record.Path.Append("path"));
    }
}
