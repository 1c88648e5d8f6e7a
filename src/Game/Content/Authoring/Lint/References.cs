/*
 * Walks through each authored record key by key and reports ids that lead nowhere or to a template
 * of the wrong kind. ReferenceFields says which values are ids and what component they need, and
 * CheckId looks up the template. The path of a problem is the record's path plus the key, and for
 * lists the index, so that it points at the exact value.
 */
using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>Checks that referenced templates exist and have the required component.</summary>
public sealed class References : ContentRule
{
    /// <summary>
    /// Templates are checked in parallel, so CheckObject must not change shared state. AsOrdered
    /// keeps the problems in the order of the content.
    /// </summary>
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects.AsParallel().AsOrdered()
        from record in item.Objects
        from mistake in CheckObject(content, record)
        select content.Problem(item.Template.EntityTemplateId, nameof(References), mistake.Text, record.Path.Concat(mistake.Path));

    private static IEnumerable<(object[] Path, string Text)> CheckObject(AuthoredContent content, AuthoredObject record)
    {
        if (ReferenceFields.FindMissingSubject(record) is { } missing)
        {
            yield return ([], missing);
        }

        foreach (var (key, value) in record.Data)
        {
            if (record.FindField(key) is not { } field || ReferenceFields.Find(record, field) is not { } component)
            {
                continue;
            }

            if (value is List<object?> list)
            {
                for (int i = 0; i < list.Count; i++)
                {
                    if (CheckId(content, list[i], key, component) is { } text)
                    {
                        yield return ([key, i], text);
                    }
                }
            }
            else if (CheckId(content, value, key, component) is { } text)
            {
                yield return ([key], text);
            }
        }
    }

    private static string? CheckId(AuthoredContent content, object? value, string key, string component)
    {
        // Values of other types are left to SchemaCheck, and a required subject with the id 0 to
        // FindMissingSubject.
        if (value is not long id || id <= 0)
        {
            return null;
        }

        if (content.Find((int)id) is not { } template)
        {
            return $"{key} refers to a template that doesn't exist: {id}";
        }

        // If needed is null, because of Any or a name that ComponentSet doesn't have, it's enough
        // that the template exists.
        FieldDescriptor? needed = component == ReferenceFields.Any ? null : ComponentSet.Descriptor.FindFieldByName(component);
        return needed == null || needed.Accessor.GetValue(template.Components) != null ? null
            : $"{key} needs a template with the component {component}, which {content.Library.IdToName[(int)id]} doesn't have";
    }
}
