namespace Studio.Game;

/// <summary>Checks that everything players can own or buy has a name. Its text key is the name of the template.</summary>
public sealed class TemplateNames : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates)
        {
            string name = content.Library.IdToName[template.EntityTemplateId];
            var (sheet, keys) = template.Components switch
            {
                { Iap: not null } => (nameof(LocalizationSheet.IaplocalizationSheet), new[] { name }),
                { Resource: not null } => (nameof(LocalizationSheet.Resources), [name, name + "_plural"]),
                _ => ("", []),
            };
            foreach (string key in keys.Where(key => !texts.Has(sheet, key)))
            {
                yield return Problem(content, template, $"The sheet {sheet} has no text {key}", ContentSet.EntityTemplateIdKey);
            }
        }
    }
}
