namespace Studio.Engine;

/// <summary>Marks a non-public field that is copied with an object, like public fields.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TemplateFieldAttribute : Attribute;

/// <summary>Marks a public field that isn't copied with an object.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;

/// <summary>A plain record inside a component, for example a named list of objects. It is copied field by field with its owner.</summary>
public interface ITemplateRecord;
