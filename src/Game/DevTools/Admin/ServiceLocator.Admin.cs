/*
 * Provides the admin manager to which AdminCommand passes its execution.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static AdminManager Admin => Own<AdminManager>();
}
