namespace Studio.Game;

/// <summary>Offers one package of the shop. Packages can't be bought yet, so it says what is missing instead.</summary>
public static class GenericPackageDialog
{
    private static readonly Logger _log = Logger.For(typeof(GenericPackageDialog));

    /// <summary>Ends with true when the player bought the package.</summary>
    public static async Task<bool> Display(int etid)
    {
        _log.Info($"Package {etid} can't be bought yet");
        await AlertDialog.Display(Loc.alize("oor_header"), Loc.alize("oor_body"), Loc.alize("oor_button"), systemLayer: true);
        return false;
    }
}
