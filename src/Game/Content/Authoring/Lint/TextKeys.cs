namespace Studio.Game;

/// <summary>Every text that a template names exists in English.</summary>
public sealed class TextKeys : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        where record.Type == LocalizationKey.Descriptor
        let sheet = record.Data.SafeGetString("sheet", nameof(LocalizationSheet.General))
        let key = record.Data.SafeGetString("key")
        where key.Length > 0 && !texts.Has(sheet, key)
        select content.Problem(item.Template.EntityTemplateId, nameof(TextKeys), $"The sheet {sheet} has no text {LocalizationManager.FormatKey(key)}", record.Path.Append("key"));
}
