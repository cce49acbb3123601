/*
 * Renders a plain message with the current pathname, without its query or hash, and a router link
 * that leads home without reloading the page.
 */
import { Link, useLocation } from 'react-router';
import './NoRouteFound.css';

export function NoRouteFound() {
  const { pathname } = useLocation();
  return (
    <main className="NoRouteFound">
      <h1>Page not found</h1>
      <p>The page/route could not be found: {pathname}</p>
      <p>
        Back to{' '}
        <Link className="NoRouteFound__link pointer text-noselect text-semibold" to="/home">
          home
        </Link>
        .
      </p>
    </main>
  );
}
