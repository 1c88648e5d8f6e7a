namespace Studio.Backend;

/// <summary>Where somebody plays, in names that only tell who else plays there.</summary>
/// <param name="Name">Who has the same one lives there, too, or is at the same school.</param>
/// <param name="Network">Neighbours have the same one, and so has all that one person could rent: four homes' worth.</param>
internal readonly record struct Home(string Name, string Network);
