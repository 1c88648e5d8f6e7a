namespace Studio.Game;

/// <summary>The letter keys of the word game by word locale, row after row.</summary>
public static class LetrixKeyboardLetters
{
    /// <summary>
    /// Brackets hold one key: its letter, and then the letters that it offers. Only those can be typed on it, so its own comes again.
    /// </summary>
    public static string Get(string wordLocale) => wordLocale switch
    {
        "fr" => "[aaàâä]z[eeéèêë]rt[yyÿ][uuùûü][iiîï][ooôö]pqsdfghjklmwx[ccç]vbn",
        "de" => "qwertzuiopüasdfghjklöäyxcvbnmß",
        "es" => "qw[eeé]rty[uuúü][iií][ooó]p[aaá]sdfghjklñzxcvbnm",
        _ => "qwertyuiopasdfghjklzxcvbnm",
    };
}
