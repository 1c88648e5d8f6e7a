namespace Studio.Backend;

/// <summary>Identifies the place from which someone plays. The names are signed, so they only show who else plays there.</summary>
/// <param name="Name">The same for all players of one home or school.</param>
/// <param name="Network">
/// The same for a larger network, such as neighbours, or all addresses that one person could rent. It counts as four homes.
/// </param>
internal readonly record struct Home(string Name, string Network);
