namespace Zerin.Navigation;

public class NavigationStackEmptyException(string message) : Exception(message);
