using System.Diagnostics.CodeAnalysis;

namespace App.Login.Scripts;

/// <summary>What a login page hands over. Missing values are empty.</summary>
[SuppressMessage("Style", "IDE1006", Justification = "Named like the values in the link.")]
public sealed record TokenLoginMessage(string token, string user_uuid, string internal_token, string partner_token);
