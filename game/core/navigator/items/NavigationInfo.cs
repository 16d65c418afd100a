namespace Zerin.Navigation.Items;

/// <summary>One change of page: what was left, what was entered, and who asked.</summary>
public readonly record struct NavigationInfo(string FromId, string FromName, string ToId, string ToName, string Referrer);
