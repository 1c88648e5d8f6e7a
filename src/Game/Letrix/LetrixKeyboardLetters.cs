namespace Studio.Game;

/// <summary>The letter keys of the word game by locale, row by row.</summary>
public static class LetrixKeyboardLetters
{
    /// <summary>
    /// Brackets group the letters of one key: its label first, then the letters that it offers. Only the offered ones can be typed, so the label is
    /// repeated among them.
    /// </summary>
    public static string Get(string wordLocale) => wordLocale switch
    {
        "fr" => "[aaàâä]z[eeéèêë]rt[yyÿ][uuùûü][iiîï][ooôö]pqsdfghjklmwx[ccç]vbn",
        "de" => "qwertzuiopüasdfghjklöäyxcvbnmß",
        "es" => "qw[eeé]rty[uuúü][iií][ooó]p[aaá]sdfghjklñzxcvbnm",
        _ => "qwertyuiopasdfghjklzxcvbnm",
    };
}
