namespace Studio.Engine;

/// <summary>
/// Marks a non-public field that belongs to the template: copies of an object take it over, as they do every public field.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TemplateFieldAttribute : Attribute;

/// <summary>Marks a public field that copies of an object must not take over.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;

/// <summary>A plain record inside a component (for example a named list of objects): copied field by field with its owner.</summary>
public interface ITemplateRecord;
